// One touch, from the press to the release, and what it means for the launcher. A controller makes a
// tracker when its hit zone is pressed, updates it in each frame, and ends it on release; the tracker
// calls back if the gesture counts. All places are points of the board.
#pragma once

#include <functional>
#include <optional>

#include "client/names.h"
#include "engine/scene/tracked.h"
#include "lockstep/math/fixed_vector.h"

namespace client {

class LauncherRig;

class BaseLauncherGestureTracker {
 public:
  using Callback = std::function<void()>;

  BaseLauncherGestureTracker(LauncherRig* rig, lockstep::FixedPoint deadZone,
                             Callback onGestureEnd);
  virtual ~BaseLauncherGestureTracker() = default;
  BaseLauncherGestureTracker(const BaseLauncherGestureTracker&) = delete;
  BaseLauncherGestureTracker& operator=(const BaseLauncherGestureTracker&) = delete;

  bool IsMouseDown = true;
  const lockstep::FixedVector2 MouseDownPosition;

  virtual void End() = 0;
  // Letting go here shoots nothing.
  virtual bool IsMouseInCancelZone() const = 0;
  virtual void Update() {}

 protected:
  lockstep::FixedVector2 LauncherPosition() const;

  const Ref<LauncherRig> Rig;
  const lockstep::FixedPoint DeadZone;
  const Callback GestureEnd;
};

// --- Aiming at an angle: in radians, 0 to the right, counter-clockwise, within what may be shot.

class DirectionalGestureTracker : public BaseLauncherGestureTracker {
 public:
  using BaseLauncherGestureTracker::BaseLauncherGestureTracker;

  virtual lockstep::FixedPoint LauncherAngle() const = 0;  // straight up until it is clear
  virtual bool IsPulledBack() const = 0;                   // far enough to shoot
};

// From the launcher towards the finger.
class DirectDirectionalGestureTracker : public DirectionalGestureTracker {
 public:
  using DirectionalGestureTracker::DirectionalGestureTracker;

  void End() override;
  bool IsMouseInCancelZone() const override;
  lockstep::FixedPoint LauncherAngle() const override;
  bool IsPulledBack() const override;
};

// The first clear move decides: upwards aims at the finger, downwards pulls back as a sling is
// pulled, and aims away from it.
class SnappingSlingDirectionalGestureTracker : public DirectionalGestureTracker {
 public:
  using DirectionalGestureTracker::DirectionalGestureTracker;

  void End() override;
  bool IsMouseInCancelZone() const override;
  void Update() override;
  lockstep::FixedPoint LauncherAngle() const override;
  bool IsPulledBack() const override;

 private:
  std::optional<bool> pullingUp;
};

// --- Others

// Moves something by as much as the finger moves, once that has left the dead zone.
class DragGestureTracker : public BaseLauncherGestureTracker {
 public:
  using BaseLauncherGestureTracker::BaseLauncherGestureTracker;

  bool StartedDragging = false;  // still readable while the end is called back
  lockstep::FixedVector2 DragDelta() const;

  void End() override;
  bool IsMouseInCancelZone() const override { return false; }
  void Update() override;
};

// Whether press and release came shortly after one another.
class TapGestureTracker : public BaseLauncherGestureTracker {
 public:
  TapGestureTracker(float maxTapDuration, Callback onGestureEnd);

  bool IsSuccessfulTap = false;

  void End() override;
  bool IsMouseInCancelZone() const override { return false; }

 private:
  const float maxTapDuration;  // seconds
  const double gestureStartTime;
};

}  // namespace client
