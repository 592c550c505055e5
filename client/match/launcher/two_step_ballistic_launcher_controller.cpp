/*
 * Lets the active player pick a board cell for a ballistic booster and launches it there once the
 * confirmation popup is answered. Init computes the allowed area, starts the aim at the middle of
 * the board and opens the popup for a local human. The base class's Update writes the clamped
 * target into the input and then calls UpdateCursors, which records the cell at the match's
 * current target and sets the popup's buttons to suit. A confirmation checks that recorded cell
 * again before the launch command is written.
 */
#include "client/match/launcher/two_step_ballistic_launcher_controller.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/hud/player_ui.h"
#include "client/match/launcher/hit_zone.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "engine/math/random.h"
#include "engine/scene/type.h"
#include "simulation/behaviours/registry.h"
#include "simulation/behaviours/sturdy.h"
#include "simulation/rules/board.h"

namespace client {

using lockstep::FixedMath;
using lockstep::FixedVector2;
using simulation::BubbleBoard;
using simulation::Frame;

REGISTER_TYPE(TwoStepBallisticLauncherController)

void TwoStepBallisticLauncherController::Init(client::LauncherRig* rig,
                                              lockstep::PlayerHandle player) {
  TwoStepBaseLauncherController::Init(rig, player);
  // A predicted frame must exist by now. The bounds come first, since LimitTarget clamps every
  // later aim against them.
  const Frame& f = *PredictedFrame();
  CalculateBoardMinMax(f);
  ForceTarget = f.Board().GetBoardMiddle(f, true);
  if (!PlayerUtils::IsActivePlayerLocalHuman(f) || !UseTwoStep()) return;
  // Stored before the request, which calls through it. When the active player is not a local
  // human, or the shot has no second step, it stays empty and OnDestroyed has no popup to dismiss.
  twoStepService = ServiceLocator::TwoStepConfirmationService();
  RequestShowTwoStepConfirmationPopup();
}

Vector3 TwoStepBallisticLauncherController::TwoStepPosition() const {
  return PlayerUI::Instance ? PlayerUI::Instance->DefaultTwoStepPosition() : Vector3();
}

void TwoStepBallisticLauncherController::OnDestroyed() {
  if (UseTwoStep() && twoStepService) twoStepService->DismissTwoStepConfirmationPopup();
}

// ---- Where one may aim

void TwoStepBallisticLauncherController::CalculateBoardMinMax(const Frame& f) {
  const BubbleBoard& board = f.Board();
  // With a Height of 12 this is 11, so rows 0 to 10 can be aimed at; with limitByMinRows it is 10,
  // and row 9 is the last.
  lowestValidRowIndex = board.Height - (limitByMinRows ? 2 : 1);
  // The first cell of the last allowed row gives the lower left corner, and the last cell of row 0
  // the upper right one. With a Width of 8 and lowestValidRowIndex 11 these are the indices 80 and
  // 7. World Y falls as the row number grows, so min stays below max.
  BoardWorldMin = board.GetWorldCoord(f, (lowestValidRowIndex - 1) * board.Width);
  BoardWorldMax = board.GetWorldCoord(f, board.Width - 1);
  const lockstep::FixedPoint half = f.BasicGameConfig().Bubble.BubbleSize / 2;
  BoardWorldMin.X -= half;
  BoardWorldMax.X += half;
}

FixedVector2 TwoStepBallisticLauncherController::LimitTarget(FixedVector2 target) const {
  return {FixedMath::Clamp(target.X, BoardWorldMin.X, BoardWorldMax.X),
          FixedMath::Clamp(target.Y, BoardWorldMin.Y, BoardWorldMax.Y)};
}

bool TwoStepBallisticLauncherController::IsTargetOnBoard(const Frame& f, int index) const {
  return f.Board().GetCoord(index).y < lowestValidRowIndex;
}

bool TwoStepBallisticLauncherController::IsValidTarget(const Frame& f, int index) const {
  const simulation::RuntimePlayer* player =
      f.HasActivePlayer() ? f.GetPlayerData(f.ActivePlayerRef()) : nullptr;
  if (!player || !IsTargetOnBoard(f, index)) return false;
  // The cast gives null when the selected booster's behaviour is not a ballistic one, and then no
  // cell is valid.
  const auto* booster = dynamic_cast<const simulation::behaviours::BaseBaliisticBubbleBehaviour*>(
      &simulation::behaviours::BubbleBehaviorManager::Get(
          static_cast<BoosterType>(player->SelectedBooster)));
  return booster && booster->IsValidTarget(f, index);
}

// ---- Every frame

void TwoStepBallisticLauncherController::UpdateCursors(const Frame& f) {
  LauncherRig->SetPullbackProgress(1);
  const FixedVector2 target = SnappedTarget(f);
  targetBoardIndex = f.Board().GetIndex(f, target, true);
  ServiceLocator::TwoStepConfirmationService().UpdateButtonsState(
      IsValidTarget(f, targetBoardIndex) ? TwoStepEnabledButtons::Both
                                         : TwoStepEnabledButtons::Cancel);
  // lastSfxTarget moves only when a sound plays, so small steps add up: with a threshold of 1 and
  // steps of 0.4 in one direction, the third step, at 1.2, is the first to be heard.
  if (!UseSfx() || FixedVector2::Distance(lastSfxTarget, target) <= SfxDragThreshold) return;
  lastSfxTarget = target;
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Game.ReticleDrag,
              {.PitchOffset = Random::Value(), .DebounceTime = SfxDebounce});
}

// ---- The player's answer

void TwoStepBallisticLauncherController::RequestShowTwoStepConfirmationPopup() {
  twoStepService->ShowTwoStepConfirmationPopup(
      [self = Ref(this)](bool confirmed) {
        // The popup may answer after this controller is gone; the answer then counts as handled
        // and nothing is sent.
        return !self || self->OnConfirmationPopupCallback(confirmed);
      },
      TwoStepPosition(), twoStepPopupTipText, TwoStepEnabledButtons::None, BubbleType());
}

bool TwoStepBallisticLauncherController::OnConfirmationPopupCallback(bool confirmed) {
  if (!confirmed) {
    LocalInput::ClearBubbleSelection(Player);
    OnTwoStepCanceled();
    return true;
  }
  const Frame* f = PredictedFrame();
  // targetBoardIndex dates from the last UpdateCursors, and the turn or the board may have changed
  // since, so both are checked against the current frame. A refusal returns false and writes no
  // command.
  if (!f || !IsGestureValid(*f) || !IsValidTarget(*f, targetBoardIndex)) return false;
  LaunchBubble(*f);
  OnTwoStepConfirmed(*f);
  return true;
}

void TwoStepBallisticLauncherController::LaunchBubble(const Frame& f) {
  LocalInput::Instance->SetInputCommand(Player.Seat(), simulation::InputCommand::LaunchBubble,
                                        SnappedTarget(f));
}

}  // namespace client
