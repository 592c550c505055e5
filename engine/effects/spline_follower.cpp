/*
 * Keeps an object at a fraction of a spline's length. Setting a distance goes through that
 * fraction, and place turns it into the object's position.
 */
#include "engine/effects/spline_follower.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(SplineFollower)

void SplineFollower::SetPosition(float newPosition) {
  position = Clamp01(newPosition);
  place();
}

float SplineFollower::Distance() const { return Spline ? position * Spline->Length() : 0; }

void SplineFollower::SetDistance(float distance) {
  const float length = Spline ? Spline->Length() : 0;
  // Distance 3 on a length of 12 gives 0.25; no spline or no length gives 0.
  SetPosition(length > 0 ? distance / length : 0);
}

void SplineFollower::place() {
  if (!Spline) return;
  Object().SetWorldPosition(Spline->PositionAt(position));
  if (Turns)
    Object().SetWorldRotation(Spline->Object().WorldRotation() * Spline->RotationAt(position));
}

}  // namespace engine
