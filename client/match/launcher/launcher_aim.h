// What controllers and aiming effects ask of the launcher, as a frame has it and as the scene shows
// it.
#pragma once

#include "client/names.h"
#include "engine/math/quaternion.h"
#include "lockstep/math/fixed_vector.h"
#include "simulation/rules/shot_path.h"

namespace client {

class LauncherRig;

struct LauncherAim {
  // What a shot collides with: the board and the walls. These are layers of the match, not of
  // scenes.
  static constexpr int ShotLayerMask = 1 << 0 | 1 << 6;

  // The person at this device may aim and shoot now.
  static bool IsPersonsMove(const simulation::Frame& f);

  static lockstep::EntityHandle EntityOf(const LauncherRig& rig);
  static const simulation::Pose3D& EntityTransform(const simulation::Frame& f,
                                                   const LauncherRig& rig);
  // At which point the active player aims; zero where there is no launcher.
  static lockstep::FixedVector2 BallisticTarget(const simulation::Frame& f, const LauncherRig& rig);
  // The same, or the cell around it if what is loaded is aimed at cells.
  static lockstep::FixedVector2 SnappedTarget(const simulation::Frame& f, const LauncherRig& rig);

  // At rest the launcher looks up, while an angle of 0 looks right: this is the turn between them.
  static Quaternion PivotOffset();
  // The angle at which the launcher is seen to aim, in radians.
  static lockstep::FixedPoint ShownAngle(const LauncherRig& rig);
  // The way of a shot from where the launcher is seen.
  static simulation::BubbleLauncher::Path PathOf(const simulation::Frame& f, const LauncherRig& rig,
                                                 lockstep::FixedPoint angle, bool snapped,
                                                 int layerMask);
};

Quaternion ToQuaternion(const lockstep::FixedQuaternion& rotation);
Vector3 ToVector3(lockstep::FixedVector2 point);

}  // namespace client
