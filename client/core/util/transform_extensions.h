// Tweens along curves. What moves is their target.
#pragma once

#include "client/names.h"
#include "engine/math/curve.h"
#include "engine/tween/motions.h"

namespace client {

struct TransformExtensions {
  // The scale is the curve's value, which goes from 0 to 1 in that time, also beyond 1.
  static Tween DoCurveScale(SceneObject& object, Curve curve, float duration);
  // One part of the place in the world goes from where it is to the target, never beyond it. The
  // others stay free.
  static Tween DoCurveX(SceneObject& object, Curve curve, float target, float duration);
  static Tween DoCurveY(SceneObject& object, Curve curve, float target, float duration);
};

}  // namespace client
