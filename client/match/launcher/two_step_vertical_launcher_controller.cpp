/*
 * Aims a booster that changes several rows at once and launches it after the player confirms. Init
 * derives the allowed area from the board and the number of rows in the booster's config, then
 * shows the popup to a local human. The base class handles the finger and writes the target,
 * clamped by LimitTarget, into the input. The answer either clears the bubble selection or sends
 * the launch command with the match's snapped target.
 */
#include "client/match/launcher/two_step_vertical_launcher_controller.h"

#include "client/core/services/service_locator.h"
#include "client/hud/player_ui.h"
#include "client/match/launcher/hit_zone.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "engine/scene/type.h"
#include "simulation/rules/board.h"
#include "simulation/schema/config/booster_config.h"

namespace client {

using lockstep::FixedMath;
using lockstep::FixedVector2;
using simulation::Frame;

REGISTER_TYPE(TwoStepVerticalLauncherController)

int TwoStepVerticalLauncherController::GetRowsFromConfig(const Frame& f) {
  // Requires an active player whose ultimate has a config of this type, since the result is
  // dereferenced unchecked.
  return f.ActivePlayer().GetUltimateConfig<simulation::VizodOUltimateConfig>(f)->RowsToConvert;
}

void TwoStepVerticalLauncherController::Init(client::LauncherRig* rig,
                                             lockstep::PlayerHandle player) {
  TwoStepBaseLauncherController::Init(rig, player);
  const Frame& f = *PredictedFrame();
  const simulation::BubbleBoard& board = f.Board();
  // With MinRows 10 and 3 rows to convert this is row 7, and three rows counted from there end at
  // row 9. With a Width of 8 the corner below is index 63, the last cell of row 7.
  const int lowestRow = f.BasicGameConfig().Board.MinRows - GetRowsFromConfig(f);
  const FixedVector2 topLeft = board.GetWorldCoord(f, 0);
  const FixedVector2 lowRight = board.GetWorldCoord(f, (lowestRow + 1) * board.Width - 1);
  // The two corners are upper left and lower right, so their Y values are swapped to keep min
  // below max for Clamp.
  boardWorldMin = {topLeft.X, lowRight.Y};
  boardWorldMax = {lowRight.X, topLeft.Y};
  twoStepService = ServiceLocator::TwoStepConfirmationService();
  if (!PlayerUtils::IsActivePlayerLocalHuman(f)) return;
  // Both buttons are enabled from the start and UpdateCursors does nothing here, so this class
  // does not change them while the player aims.
  twoStepService->ShowTwoStepConfirmationPopup(
      [self = Ref(this)](bool confirmed) {
        return !self || self->OnConfirmationPopupCallback(confirmed);
      },
      PlayerUI::Instance ? PlayerUI::Instance->DefaultTwoStepPosition() : Vector3(),
      twoStepPopupTipText, TwoStepEnabledButtons::Both, BubbleType::None);
}

FixedVector2 TwoStepVerticalLauncherController::LimitTarget(FixedVector2 target) const {
  return {FixedMath::Clamp(target.X, boardWorldMin.X, boardWorldMax.X),
          FixedMath::Clamp(target.Y, boardWorldMin.Y, boardWorldMax.Y)};
}

bool TwoStepVerticalLauncherController::OnConfirmationPopupCallback(bool confirmed) {
  if (!confirmed)
    LocalInput::ClearBubbleSelection(Player);
  else if (const Frame* f = PredictedFrame())
    LaunchBubble(*f);
  return true;
}

void TwoStepVerticalLauncherController::LaunchBubble(const Frame& f) {
  LocalInput::Instance->SetInputCommand(Player.Seat(), simulation::InputCommand::LaunchBubble,
                                        SnappedTarget(f));
}

void TwoStepVerticalLauncherController::OnDestroyed() {
  if (twoStepService) twoStepService->DismissTwoStepConfirmationPopup();
}

}  // namespace client
