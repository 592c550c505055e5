/*
 * Answers where the launcher aims and whether the person may act, from a frame of the match and
 * the rig in the scene, without state of its own. EntityOf links the two sides: the rig's view
 * names the entity whose components are read. Angles go through one convention, in which 0 is to
 * the right and the resting rig looks up.
 */
#include "client/match/launcher/launcher_aim.h"

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/player_utils.h"
#include "client/match/views/entity_visual.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/board.h"
#include "simulation/rules/input_handling.h"

namespace client {

using lockstep::FixedPoint;
using lockstep::FixedVector2;
using simulation::BubbleLauncher;
using simulation::Frame;

bool LauncherAim::IsPersonsMove(const Frame& f) {
  return PlayerUtils::IsActivePlayerLocalHuman(f) && PlayerUtils::IsLocalBubbleArmed(f) &&
         simulation::InputHelper::IsWaitingForPlayer(f);
}

lockstep::EntityHandle LauncherAim::EntityOf(const LauncherRig& rig) {
  return rig.EntityView ? rig.EntityView->EntityHandle : lockstep::EntityHandle();
}

const simulation::Pose3D& LauncherAim::EntityTransform(const Frame& f, const LauncherRig& rig) {
  // There is no fallback here as in BallisticTarget: the rig's entity must exist and have a pose.
  return f.Get<simulation::Pose3D>(EntityOf(rig));
}

FixedVector2 LauncherAim::BallisticTarget(const Frame& f, const LauncherRig& rig) {
  const auto* launcher = f.TryGet<simulation::Launcher>(EntityOf(rig));
  return launcher ? launcher->BallisticTarget : FixedVector2();
}

FixedVector2 LauncherAim::SnappedTarget(const Frame& f, const LauncherRig& rig) {
  const FixedVector2 target = BallisticTarget(f, rig);
  const simulation::Launcher* launcher = f.Launcher();
  // Whether to snap is asked of the frame's launcher, while the point comes from the rig's entity.
  return launcher && launcher->SnapToBoardIndex ? f.Board().GetSnappedWorldCoord(f, target)
                                                : target;
}

// The same turn as pivotAngle in ShownAngle: 90 about the negative z axis is -90 about z.
Quaternion LauncherAim::PivotOffset() { return Quaternion::About({0, 0, -1}, 90); }

FixedPoint LauncherAim::ShownAngle(const LauncherRig& rig) {
  // A rig at rest has rotation 0, so 0 - (-90) = 90 degrees, or about 1.57 radians: straight up.
  constexpr FixedPoint pivotAngle = -90;
  return (rig.LauncherRotation() - pivotAngle) * lockstep::FixedMath::DegreesToRadians;
}

BubbleLauncher::Path LauncherAim::PathOf(const Frame& f, const LauncherRig& rig, FixedPoint angle,
                                         bool snapped, int layerMask) {
  return BubbleLauncher::CalculatePath(f, rig.LaunchPosition(), angle,
                                       f.BasicGameConfig().Bubble.BubbleSize / 2, snapped,
                                       layerMask, snapped);
}

Quaternion ToQuaternion(const lockstep::FixedQuaternion& rotation) {
  using lockstep::ToFloat;
  return {ToFloat(rotation.X), ToFloat(rotation.Y), ToFloat(rotation.Z), ToFloat(rotation.W)};
}

Vector3 ToVector3(FixedVector2 point) {
  return {lockstep::ToFloat(point.X), lockstep::ToFloat(point.Y)};
}

}  // namespace client
