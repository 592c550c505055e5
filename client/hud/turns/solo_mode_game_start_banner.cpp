/*
 * Writes the score to reach into the label, then shows the canvas, which is hidden from creation
 * until SetUp. A match whose config has no such goal shows 0 points.
 */
#include "client/hud/turns/solo_mode_game_start_banner.h"

#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"
#include "simulation/schema/frame.h"

namespace client {

REGISTER_TYPE(SoloModeGameStartBanner)

void SoloModeGameStartBanner::SetUp(const simulation::Frame& frame, lockstep::EntityHandle) {
  const auto* goal = frame.FindAsset<simulation::SoloScoreObjectiveTrackerConfig>(
      frame.GameConfig().ObjectiveTrackerConfig.Id);
  scoreLabel->SetText(StringExtensions::Format(goalFormat, goal ? goal->TargetScore : 0));
  canvas->Object().SetActive(true);
  SetOffset(1, offset);
}

}  // namespace client
