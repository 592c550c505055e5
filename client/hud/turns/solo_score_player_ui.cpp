/*
 * Shows the score as a filled bar and as text, both capped at the target. The target is read once
 * the players are ready; after that, each score event fetches the current total from the frame.
 */
#include "client/hud/turns/solo_score_player_ui.h"

#include "client/core/util/string_extensions.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(SoloScorePlayerUI)

void SoloScorePlayerUI::OnCreated() {
  SubscribeToMatch<simulation::EventPlayersReady>(*this, [this](const auto& e) {
    const Frame& frame = PredictedFrame(*e.Game);
    const auto* goal = frame.FindAsset<simulation::SoloScoreObjectiveTrackerConfig>(
        frame.GameConfig().ObjectiveTrackerConfig.Id);
    // Must come before Show, which caps and divides by it.
    targetScore = goal ? goal->TargetScore : 0;
    Show(0);
  });
  SubscribeToMatch<simulation::EventScore>(*this, [this](const auto& e) {
    Show(PredictedFrame(*e.Game).Global().GameResolutionState.Scores[PlayerIndex]);
  });
}

void SoloScorePlayerUI::Show(int score) {
  // With a target of 500, a score of 620 shows as 500/500 and a full bar.
  currentDisplayedScore = std::min(score, targetScore);
  progressFill->SetFillAmount(Progress(currentDisplayedScore, targetScore));
  scoreText->SetText(
      StringExtensions::Format(progressTextFormat, currentDisplayedScore, targetScore));
}

}  // namespace client
