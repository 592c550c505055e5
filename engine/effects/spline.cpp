/*
 * Turns the child objects of a spline into a smooth curve and answers for shares of its length.
 * Each question calls update, which reads the children again but measures the curve only when a
 * knot has changed. The share is then looked up in the table of distances, which leads to a spot
 * on one cubic segment. Places are kept in the object's space until PositionAt takes them to the
 * world.
 */
#include "engine/effects/spline.h"

#include <algorithm>

#include "base/error.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"
#include "engine/ui/quick_cast.h"

namespace engine {

REGISTER_TYPE(SplinePoint)
REGISTER_TYPE(Spline)

namespace {

constexpr size_t Steps = 24;  // between two points

}  // namespace

std::vector<SplinePoint*> Spline::Points() const {
  std::vector<SplinePoint*> points;
  for (SceneObject* child : Object().Children())
    if (auto* point = QuickFind<SplinePoint>(*child)) points.push_back(point);
  if (points.empty()) throw base::Error("the spline " + Object().Name + " has no points");
  return points;
}

// Each dot of an aiming line asks in each frame.
void Spline::update() const {
  found.clear();
  for (SceneObject* child : Object().Children()) {
    const auto* point = QuickFind<SplinePoint>(*child);
    if (!point) continue;
    const Quaternion rotation = child->Rotation();
    const Vector3 scale = child->Scale();
    found.push_back(
        {child->Position(), rotation * (point->In * scale), rotation * (point->Out * scale)});
  }
  if (found.empty()) throw base::Error("the spline " + Object().Name + " has no points");
  for (size_t i = 0; i < found.size(); ++i) {
    Knot& knot = found[i];
    // Only a point with neither handle gets its own: along the line between its neighbours, a
    // third of the way to each. At the ends the missing neighbour is the point itself.
    if (knot.In != Vector3() || knot.Out != Vector3()) continue;
    const Vector3 before = found[i - (i > 0)].Place;
    const Vector3 after = found[i + (i + 1 < found.size())].Place;
    const float toBefore = (knot.Place - before).Length(), toAfter = (after - knot.Place).Length();
    const Vector3 direction = Normalized(after - before);
    knot.In = direction * (-toBefore / 3);
    knot.Out = direction * (toAfter / 3);
  }
  if (found == knots) return;
  std::swap(found, knots);

  // One mark for each step, after a 0 for the start: three points give 49. A single point leaves
  // just the 0, so the table is never empty.
  distances.assign(1, 0);
  Vector3 last = knots[0].Place;
  for (size_t step = 1; step <= (knots.size() - 1) * Steps; ++step) {
    // Step 24 is the end of segment 0, step 25 is 1/24 into segment 1.
    const Vector3 next =
        onSegment((step - 1) / Steps, static_cast<float>((step - 1) % Steps + 1) / Steps).Place;
    distances.push_back(distances.back() + (next - last).Length());
    last = next;
  }
}

Spline::Spot Spline::onSegment(size_t segment, float t) const {
  const Vector3 a = knots[segment].Place, b = a + knots[segment].Out;
  const Vector3 d = knots[segment + 1].Place, c = d + knots[segment + 1].In;
  const Vector3 ab = Lerp(a, b, t), bc = Lerp(b, c, t), cd = Lerp(c, d, t);
  const Vector3 abc = Lerp(ab, bc, t), bcd = Lerp(bc, cd, t);
  Vector3 direction = bcd - abc;
  // A point without a handle on this side: the way there leads straight to the next one.
  if (direction.Length() < 0.0001f) direction = t < 0.5f ? c - a : d - b;
  return {Lerp(abc, bcd, t), Normalized(direction)};
}

Spline::Spot Spline::at(float t) const {
  update();
  const float distance = Clamp01(t) * distances.back();
  // The first mark beyond the distance, so the piece before it has a length and the division below
  // is never by zero. At t = 1 there is none, and the end of the last segment answers.
  const auto next = std::upper_bound(distances.begin(), distances.end(), distance);
  if (knots.size() < 2) return {knots[0].Place, Forward};
  if (next == distances.end()) return onSegment(knots.size() - 2, 1);
  const auto step = static_cast<size_t>(next - distances.begin()) - 1;
  const float part = (distance - next[-1]) / (*next - next[-1]);
  return onSegment(step / Steps, (static_cast<float>(step % Steps) + part) / Steps);
}

float Spline::Length() const {
  update();
  return distances.back() * Object().WorldMatrix().Direction(Right).Length();
}

Vector3 Spline::PositionAt(float t) const { return Object().ToWorld(at(t).Place); }

Quaternion Spline::RotationAt(float t) const {
  return Quaternion::Looking(at(t).Direction, -Forward);
}

}  // namespace engine
