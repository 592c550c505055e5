/*
 * Turns presses on the hit zone into a target for the active player's shot. A press starts a
 * gesture tracker: dragging shifts the target that was current at the press, while a release
 * without a drag is a tap, which stores ForceTarget. Update advances the gesture, writes the
 * limited target into LocalInput when the active player is a local human, and then has the
 * subclass refresh its cursors from the frame. Subclasses set the limits and decide when to
 * launch.
 */
#include "client/match/launcher/two_step_base_launcher_controller.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/hit_zone.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "simulation/rules/board.h"

namespace client {

using lockstep::FixedVector2;
using simulation::Frame;

void TwoStepBaseLauncherController::OnCreated() {
  HitZone->MouseDownCallback.Add(this, &TwoStepBaseLauncherController::HitZoneMouseDown);
  HitZone->MouseUpCallback.Add(this, &TwoStepBaseLauncherController::HitZoneMouseUp);
}

FixedVector2 TwoStepBaseLauncherController::SnappedTarget(const Frame& f) const {
  return LauncherAim::SnappedTarget(f, *LauncherRig);
}

FixedVector2 TwoStepBaseLauncherController::GetComponentBallisticTarget(const Frame& f) const {
  return LauncherAim::BallisticTarget(f, *LauncherRig);
}

bool TwoStepBaseLauncherController::IsGestureValid(const Frame& f) const {
  return LauncherAim::IsPersonsMove(f);
}

// ---- The finger

void TwoStepBaseLauncherController::HitZoneMouseDown() {
  const Frame* f = PredictedFrame();
  // A second press during a gesture is ignored, so the start point of the running drag is not
  // overwritten.
  if (dragGestureTracker || !f) return;
  dragGestureTracker =
      std::make_unique<DragGestureTracker>(LauncherRig, DeadZone, [this] { OnGestureEnd(); });
  mouseDownTarget = SnappedTarget(*f);
}

void TwoStepBaseLauncherController::HitZoneMouseUp() {
  if (dragGestureTracker) dragGestureTracker->End();
  // OnGestureEnd reads the tracker, so it is released only after End has returned.
  dragGestureTracker.reset();
}

void TwoStepBaseLauncherController::OnGestureEnd() {
  if (!dragGestureTracker->StartedDragging) TapToAim(dragGestureTracker->MouseDownPosition);
}

void TwoStepBaseLauncherController::TapToAim(FixedVector2 point) {
  const Frame* f = PredictedFrame();
  if (!f || !f->Launcher() || !f->Launcher()->AllowTapAim) return;
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Game.ReticleClick);
  // The click has already sounded here, so a tap while someone else is active is heard but leaves
  // the aim alone.
  if (!PlayerUtils::IsActivePlayerLocalHuman(*f)) return;
  // The cell as it is: a point beside the board has none.
  const simulation::BubbleBoard& board = f->Board();
  const simulation::BubbleBoard::BoardCoord cell = board.GetCoord(*f, point, false);
  if (!board.IsWithinBounds(*f, cell.x, cell.y, false)) return;
  ForceTarget = board.GetSnappedWorldCoord(*f, LimitTarget(point));
}

// ---- Every frame

void TwoStepBaseLauncherController::Update() {
  const Frame* f = PredictedFrame();
  if (!f || !CanUpdateAim() || !f->HasActivePlayer()) return;
  if (dragGestureTracker) dragGestureTracker->Update();
  if (PlayerUtils::IsActivePlayerLocalHuman(*f)) UpdateLocalAim(*f);
  UpdateCursors(*f);
}

void TwoStepBaseLauncherController::UpdateLocalAim(const Frame& f) {
  FixedVector2 target = SnappedTarget(f);
  if (ForceTarget) {
    // Reached when the match has taken it. It may lie beside the cell that it was made for: rows
    // move.
    const FixedVector2 forced = *ForceTarget;
    // The input carries LimitTarget(forced), so the unsnapped target of the match is compared with
    // that same limited value. Without this second test, a target that now snaps to another cell
    // would stay forced and keep blocking drags, which are looked at only when nothing is forced.
    if (target == forced || GetComponentBallisticTarget(f) == LimitTarget(forced))
      ForceTarget.reset();
    target = forced;
  } else if (dragGestureTracker && dragGestureTracker->IsMouseDown) {
    // The shift is added to the target at the press, not to the current one, so it is not applied
    // twice: from (2, 5), a drag of (1, -2) gives (3, 3) however many frames it takes.
    target = mouseDownTarget + dragGestureTracker->DragDelta();
  }
  LocalInput::Instance->SetAimInput(Player.Seat(), LimitTarget(target));
}

}  // namespace client
