#pragma once

#include "client/names.h"
#include "engine/effects/spline_follower.h"
#include "engine/tween/ease.h"

namespace client {

// Turns an object as far as a follower, here or further down, has come along its spline.
class SplineRotator : public Component {
 public:
  Ref<SceneObject> Target;
  Vector3 Rotation;  // the axis, in the world
  float Speed = 0;   // degrees at the spline's end
  engine::Ease Ease = engine::Ease::Unset;

  void OnEnabled() override;
  void AfterUpdate() override;  // when tweens have moved the follower

 private:
  Ref<SplineFollower> splineController;

  friend FIELDS_OF(SplineRotator, Component, Target, Rotation, Speed, Ease)
};

}  // namespace client
