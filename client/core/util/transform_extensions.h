// Tweens along splines and curves. What moves is their target.
//
//   TransformExtensions::DOPosition(follower, 1, 0.6f).SetEase(Ease::InQuad);
#pragma once

#include "client/names.h"
#include "engine/effects/spline_follower.h"
#include "engine/math/curve.h"
#include "engine/tween/motions.h"

namespace client {

struct TransformExtensions {
  // From where the follower is on its spline to another place there, from 0 to 1. Snapping, it only
  // stops at whole numbers. With a curve, the place is the curve's value on that way.
  static Tween DOPosition(SplineFollower& target, float endValue, float duration,
                          bool snapping = false);
  static Tween DOPosition(SplineFollower& target, Curve curve, float endValue, float duration,
                          bool snapping = false);
  // The scale is the curve's value, which goes from 0 to 1 in that time, also beyond 1.
  static Tween DoCurveScale(SceneObject& object, Curve curve, float duration);
  // One part of the place in the world goes from where it is to the target, never beyond it. The
  // others stay free.
  static Tween DoCurveX(SceneObject& object, Curve curve, float target, float duration);
  static Tween DoCurveY(SceneObject& object, Curve curve, float target, float duration);
};

}  // namespace client
