/*
 * Turns finger positions into gestures for launchers. Each tracker remembers where the press
 * began, is asked for its state while the finger is down, and reports through GestureEnd when End
 * is called. The direct one aims from the launcher to the finger, the sling one may also aim away
 * from it, and the drag and tap ones measure distance and time. Positions are read from LocalInput
 * on each call, so answers can change between two calls.
 */
#include "client/match/launcher/gesture_trackers.h"

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/local_input.h"
#include "engine/time/clock.h"
#include "simulation/rules/shot_path.h"

namespace client {

using lockstep::FixedMath;
using lockstep::FixedPoint;
using lockstep::FixedVector2;

namespace {

FixedVector2 Mouse() { return LocalInput::Instance->MouseWorldPosition(); }

FixedPoint AngleOf(FixedVector2 way) {
  // Atan2 takes Y first; the angle is in radians from the X axis, so HalfPi is straight up.
  // LimitAngle has the last word.
  return simulation::BubbleLauncher::LimitAngle(FixedMath::Atan2(way.Y, way.X));
}

}  // namespace

BaseLauncherGestureTracker::BaseLauncherGestureTracker(LauncherRig* rig, FixedPoint deadZone,
                                                       Callback onGestureEnd)
    : MouseDownPosition(LocalInput::Instance->PressWorldPosition()),
      Rig(rig),
      DeadZone(deadZone),
      GestureEnd(std::move(onGestureEnd)) {}

FixedVector2 BaseLauncherGestureTracker::LauncherPosition() const {
  return Rig->LauncherPosition();
}

// --- Direct

void DirectDirectionalGestureTracker::End() {
  IsMouseDown = false;
  if (IsPulledBack()) GestureEnd();
}

bool DirectDirectionalGestureTracker::IsMouseInCancelZone() const {
  // With the launcher at Y = -8 and a DeadZone of 1, a finger below -7 cancels, while one at
  // exactly -7 aims.
  return Mouse().Y < LauncherPosition().Y + DeadZone;
}

bool DirectDirectionalGestureTracker::IsPulledBack() const { return !IsMouseInCancelZone(); }

FixedPoint DirectDirectionalGestureTracker::LauncherAngle() const {
  return IsMouseInCancelZone() ? FixedMath::HalfPi : AngleOf(Mouse() - LauncherPosition());
}

// --- Sling

void SnappingSlingDirectionalGestureTracker::End() {
  IsMouseDown = false;
  // The cancel zone isn't tested here; that is left to the callback's owner.
  if (IsPulledBack()) GestureEnd();
}

void SnappingSlingDirectionalGestureTracker::Update() {
  // The side of the launcher is chosen once, when the finger first leaves the dead zone, and kept
  // for the rest of the gesture. Otherwise crossing the launcher would flip the shot instead of
  // cancelling it.
  if (!pullingUp && IsPulledBack()) pullingUp = Mouse().Y > LauncherPosition().Y;
}

bool SnappingSlingDirectionalGestureTracker::IsPulledBack() const {
  const FixedVector2 mouse = Mouse(), launcher = LauncherPosition();
  // Once the side is known, the distance from the launcher counts instead of that from the press.
  if (pullingUp) return FixedVector2::Distance(launcher, mouse) >= DeadZone;
  // For a press at Y = -9, a launcher at -8 and a DeadZone of 1, the finger has to rise above -8
  // or sink below -10.
  return mouse.Y > MouseDownPosition.Y + DeadZone ||
         mouse.Y < FixedMath::Min(MouseDownPosition.Y, launcher.Y) - DeadZone;
}

bool SnappingSlingDirectionalGestureTracker::IsMouseInCancelZone() const {
  if (!pullingUp) return false;
  // Cancelling means going back past the launcher, to the side opposite the chosen one.
  return *pullingUp ? Mouse().Y < LauncherPosition().Y : Mouse().Y > LauncherPosition().Y;
}

FixedPoint SnappingSlingDirectionalGestureTracker::LauncherAngle() const {
  if (!pullingUp || !IsPulledBack()) return FixedMath::HalfPi;
  const FixedVector2 way = Mouse() - LauncherPosition();
  // Pulling down shoots the other way: a finger at (-1, -2) from the launcher gives (1, 2), about
  // 63 degrees.
  return AngleOf(*pullingUp ? way : -way);
}

// --- Drag

FixedVector2 DragGestureTracker::DragDelta() const {
  return StartedDragging ? Mouse() - MouseDownPosition : FixedVector2();
}

void DragGestureTracker::Update() {
  // Stays true once set, so a finger that returns to its start is still dragging.
  if (FixedVector2::Distance(Mouse(), MouseDownPosition) >= DeadZone) StartedDragging = true;
}

void DragGestureTracker::End() {
  // The callback comes before the flags are cleared, so that it can still read DragDelta.
  GestureEnd();
  StartedDragging = false;
  IsMouseDown = false;
}

// --- Tap

TapGestureTracker::TapGestureTracker(float maxDuration, Callback onGestureEnd)
    : BaseLauncherGestureTracker(nullptr, 0, std::move(onGestureEnd)),
      maxTapDuration(maxDuration),
      gestureStartTime(Time::Now()) {}

void TapGestureTracker::End() {
  // Set before the callback, which also runs for a press that was too long and has to check this.
  // With a limit of 0.3 s, 0.2 s is a tap and 0.5 s isn't.
  IsSuccessfulTap = maxTapDuration >= static_cast<float>(Time::Now() - gestureStartTime);
  GestureEnd();
}

}  // namespace client
