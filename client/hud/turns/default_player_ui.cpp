/*
 * Fills in a player's half at Init and then keeps its points in step with the match. A completed
 * move of this player leads straight to ShowScore, while a turn's end and AfterScissors go through
 * ShowScoreIfChanged. ShowScore leaves the number to a delayed routine, so the label lags behind
 * shownPoints by punchDelay.
 */
#include "client/hud/turns/default_player_ui.h"

#include "client/hud/scores/after_scissors.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"
#include "engine/text/number.h"
#include "engine/tween/motions.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(DefaultPlayerUI)

void DefaultPlayerUI::OnCreated() {
  SubscribeToMatch<simulation::EventMoveCompleted>(*this, [this](const auto& e) {
    if (e.PlayerRef == Handle()) ShowScore(PredictedFrame(*e.Game));
  });
  // Some points come without a move.
  SubscribeToMatch<simulation::EventTurnEnded>(*this, [this](const auto& e) {
    if (e.PlayerRef == Handle()) ShowScoreIfChanged(PredictedFrame(*e.Game));
  });
  AfterScissors(*this, [this] { ShowScoreIfChanged(*PredictedFrame()); });
}

// The punch has this object as its target, so it must end with it.
void DefaultPlayerUI::OnDestroyed() { KillTweens(this); }

void DefaultPlayerUI::Init(int playerIndex) {
  ScoreboardPlayerUI::Init(playerIndex);
  // Set before the player is looked up, so that the label reads 0 even if there is no record yet.
  score->SetText("0");
  turnsDisplay->Init(playerIndex);
  const simulation::Frame* frame = PredictedFrame();
  const simulation::RuntimePlayer* player = frame ? frame->GetPlayerData(Handle()) : nullptr;
  if (!player) return;
  nameText->SetText(PlayerUtils::NameOf(Handle(), *player));
  if (UiObject* frameOfName = nameText->Rect().ParentRect()) RebuildNow(*frameOfName);
  profilePicture->SetSprite(AvatarOf(*player));
}

void DefaultPlayerUI::ShowScore(const simulation::Frame& frame) {
  // Noted before the delay: a turn that ends meanwhile finds the points unchanged and starts no
  // second routine.
  shownPoints = frame.Global().GameResolutionState.Scores[PlayerIndex];
  StartRoutine(*this, ShowLater(shownPoints));
}

void DefaultPlayerUI::ShowScoreIfChanged(const simulation::Frame& frame) {
  if (frame.Global().GameResolutionState.Scores[PlayerIndex] != shownPoints) ShowScore(frame);
}

Task<> DefaultPlayerUI::ShowLater(int points) {
  co_await Delay(punchDelay);
  score->SetText(FormatNumber(points));
  // Ends a punch still running from earlier points, or two would move the same characters.
  KillTweens(this);
  PunchCharacters(*score, punchScale, punchDuration, {.Vibrato = punchVibrato}).SetTarget(this);
}

}  // namespace client
