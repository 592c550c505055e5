/*
 * Passes match events on to the rules of flying scores. The start of the game copies the mode's
 * rules into a controller of this match's own; from then on points go to HandleScore, and the end
 * of a move, the end of a turn or the scissors lead to MergeAll. Until that copy exists, the
 * handlers drop what they get.
 */
#include "client/hud/scores/flying_score_manager.h"

#include "client/core/logging/brackwenlog.h"
#include "client/hud/scores/after_scissors.h"
#include "client/match/game_config_asset.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"

namespace client {

REGISTER_TYPE(FlyingScoreManager)

void FlyingScoreManager::OnCreated() {
  SubscribeToMatch<simulation::EventScore>(*this, [this](const auto& e) {
    if (flyingScoreController) flyingScoreController->HandleScore(e);
  });
  SubscribeToMatch<simulation::EventMoveCompleted>(*this, [this](const auto& e) {
    if (flyingScoreController) flyingScoreController->MergeAll(e.PlayerRef);
  });
  SubscribeToMatch<simulation::EventTurnEnded>(*this, [this](const auto& e) {
    if (flyingScoreController) flyingScoreController->MergeAll(e.PlayerRef);
  });
  // This callback brings no event and so no player: MergeAll gets an empty handle.
  AfterScissors(*this, [this] {
    if (flyingScoreController) flyingScoreController->MergeAll({});
  });
  SubscribeToMatch<lockstep::CallbackGameStarted>(
      *this, [this](const auto& started) { OnGameStarted(PredictedFrame(*started.Game)); });
  // OnDestroyed takes this off again with the same arguments, or the engine would call a component
  // that is gone.
  Engine::FocusChanged.Add(this, &FlyingScoreManager::OnFocusChanged);
}

void FlyingScoreManager::OnDestroyed() {
  Engine::FocusChanged.Remove(this, &FlyingScoreManager::OnFocusChanged);
}

void FlyingScoreManager::OnGameStarted(const simulation::Frame& frame) {
  if (flyingScoreController) return;  // the match goes on after a lost connection
  const auto mode = FindMatchView<GameConfigAsset>(frame.RuntimeConfig().GameConfig.Id);
  if (!mode || !mode->flyingScoreController)
    return Brackwenlog::LogError("The mode has no flying scores");
  // The controller holds the live scores of a match, so it must not be the one in the mode's
  // asset. Init comes after the copy, which has to know this manager.
  flyingScoreController = std::make_unique<FlyingScoreController>(*mode->flyingScoreController);
  flyingScoreController->Init(*this);
}

void FlyingScoreManager::OnFocusChanged(bool hasFocus) {
  if (!hasFocus && flyingScoreController) flyingScoreController->Hide();
}

}  // namespace client
