/*
 * Shared help for the rigs: turns places and angles of the scene, which are floats, into the
 * match's fixed-point numbers.
 */
#include "client/hud/launcher/launcher_rig.h"

#include "engine/scene/type.h"
#include "lockstep/math/float_conversion.h"

namespace client {

using lockstep::FixedPoint;
using lockstep::FixedVector2;

REGISTER_TYPE(LauncherRig)

FixedVector2 LauncherRig::LauncherPosition() const { return PlaceOf(EntityView->Object()); }

FixedVector2 LauncherRig::PlaceOf(const SceneObject& object) {
  const Vector3 place = object.WorldPosition();
  return {lockstep::FromFloat(place.X), lockstep::FromFloat(place.Y)};
}

// The way through a quaternion brings the angle into LauncherRotation's range: 270 becomes -90.
FixedPoint LauncherRig::DegreesOf(Quaternion rotation) {
  return lockstep::FixedQuaternion::FromDegrees(lockstep::FromFloat(rotation.Angles().Z))
      .ToDegrees();
}

}  // namespace client
