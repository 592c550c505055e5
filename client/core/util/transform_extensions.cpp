/*
 * Each tween carries a number along a way and shows the curve's value there, so the ease sets the
 * pace and the curve the shape. For scene objects the way goes from 0 to 1; for spline followers
 * it starts at the follower's own place. The lambdas hold what they move by reference, and
 * SetTarget makes it the target by which KillTweens finds the tween.
 */
#include "client/core/util/transform_extensions.h"

#include <cmath>
#include <functional>
#include <memory>

namespace client {
namespace {

// Calls `show` with the curve's value on the way from 0 to 1.
Tween AlongCurve(SceneObject& object, Curve curve, float duration,
                 std::function<void(float)> show) {
  // Shared by both lambdas, which outlive this call: one reads the progress that the other writes.
  const auto way = std::make_shared<float>(0.0f);
  return Animate<float>([way] { return *way; },
                        [way, curve = std::move(curve), show = std::move(show)](float newWay) {
                          *way = newWay;
                          show(curve.At(newWay));
                        },
                        1, duration)
      .SetTarget(&object);
}

Tween AlongCurve(SceneObject& object, int axis, Curve curve, float target, float duration) {
  // Taken once, when the tween is made; later moves on this axis don't shift the start.
  const float start = object.WorldPosition()[axis];
  return AlongCurve(object, std::move(curve), duration, [=, &object](float value) {
    // Read anew each time, so that others can move the other two axes meanwhile.
    Vector3 position = object.WorldPosition();
    position[axis] = Lerp(start, target, Clamp01(value));
    object.SetWorldPosition(position);
  });
}

}  // namespace

Tween TransformExtensions::DOPosition(SplineFollower& target, float endValue, float duration,
                                      bool snapping) {
  // This curve gives back what it is given: 0.6 at 0.6.
  return DOPosition(target, Curve::Straight({{0, 0}, {1, 1}}), endValue, duration, snapping);
}

Tween TransformExtensions::DOPosition(SplineFollower& target, Curve curve, float endValue,
                                      float duration, bool snapping) {
  return Animate<float>([&target] { return target.Position(); },
                        [&target, curve = std::move(curve), snapping](float way) {
                          // Rounds the way, not the value: at 0.6 the curve is read at 1.
                          target.SetPosition(curve.At(snapping ? std::round(way) : way));
                        },
                        endValue, duration)
      .SetTarget(&target);
}

Tween TransformExtensions::DoCurveScale(SceneObject& object, Curve curve, float duration) {
  return AlongCurve(object, std::move(curve), duration,
                    [&object](float value) { object.SetScale(One * value); });
}

Tween TransformExtensions::DoCurveX(SceneObject& object, Curve curve, float target,
                                    float duration) {
  return AlongCurve(object, 0, std::move(curve), target, duration);
}

Tween TransformExtensions::DoCurveY(SceneObject& object, Curve curve, float target,
                                    float duration) {
  return AlongCurve(object, 1, std::move(curve), target, duration);
}

}  // namespace client
