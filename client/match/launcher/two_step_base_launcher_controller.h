// Aims at a place of the board, and shoots once the player has said "OK": the base of all shots that
// are aimed so. The finger moves the target by as much as it moves itself; a tap puts it there.
//
// What is aimed at is in the match, not here: the target that is written into the input comes back
// with the next frames.
#pragma once

#include <memory>
#include <optional>

#include "client/match/launcher/gesture_trackers.h"
#include "client/match/launcher/launcher_controller.h"

namespace simulation {
class Frame;
}

namespace client {

class HitZone;

class TwoStepBaseLauncherController : public LauncherController {
 public:
  lockstep::FixedPoint DeadZone;  // shorter moves are taps
  Ref<client::HitZone> HitZone;

  void OnCreated() override;
  virtual void UpdateCursors(const simulation::Frame& f) = 0;
  virtual lockstep::FixedVector2 LimitTarget(lockstep::FixedVector2 target) const { return target; }
  virtual bool CanUpdateAim() const { return true; }

  lockstep::FixedVector2 SnappedTarget(const simulation::Frame& f) const;
  lockstep::FixedVector2 GetComponentBallisticTarget(const simulation::Frame& f) const;
  bool IsGestureValid(const simulation::Frame& f) const;

  void Update() override;

 protected:
  // Aimed at until the match has it.
  std::optional<lockstep::FixedVector2> ForceTarget;

 private:
  void HitZoneMouseDown();
  void HitZoneMouseUp();
  void OnGestureEnd();
  void TapToAim(lockstep::FixedVector2 point);
  void UpdateLocalAim(const simulation::Frame& f);

  std::unique_ptr<DragGestureTracker> dragGestureTracker;
  lockstep::FixedVector2 mouseDownTarget;

  friend FIELDS_OF(TwoStepBaseLauncherController, LauncherController, DeadZone, HitZone)
};

}  // namespace client
