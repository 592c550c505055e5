/*
 * Builds curves from points and reads curves and gradients at a time. Straight gives each key the
 * slopes of the segments beside it, and Smooth merges the two at inner keys. Both At methods find
 * the keys around the time by binary search, so keys must be in order.
 */
#include "engine/math/curve.h"

#include <algorithm>

namespace engine {
namespace {

// The first key later than `time`.
template <class Keys>
auto KeyAfter(const Keys& keys, float time) {
  return std::upper_bound(keys.begin(), keys.end(), time,
                          [](float t, const auto& key) { return t < key.Time; });
}

float Slope(Vector2 from, Vector2 to) {
  // Points at the same time, or out of order, give 0 instead of a division by zero.
  return to.X > from.X ? (to.Y - from.Y) / (to.X - from.X) : 0;
}

}  // namespace

Curve Curve::Straight(const std::vector<Vector2>& points) {
  Curve curve;
  for (size_t i = 0; i < points.size(); ++i)
    curve.Keys.push_back({points[i].X, points[i].Y, i > 0 ? Slope(points[i - 1], points[i]) : 0,
                          i + 1 < points.size() ? Slope(points[i], points[i + 1]) : 0});
  return curve;
}

Curve Curve::Smooth(const std::vector<Vector2>& points) {
  Curve curve = Straight(points);
  for (size_t i = 1; i + 1 < curve.Keys.size(); ++i) {
    CurveKey& key = curve.Keys[i];
    // The harmonic mean of both slopes never overshoots.
    const float product = key.In * key.Out;
    // Slopes 1 and 3 become 1.5; at a peak, a dip or beside a flat segment it is 0.
    key.In = key.Out = product > 0 ? 2 * product / (key.In + key.Out) : 0;
  }
  return curve;
}

float Curve::At(float time) const {
  if (Keys.empty()) return 0;
  const auto next = KeyAfter(Keys, time);
  if (next == Keys.begin()) return Keys.front().Value;
  if (next == Keys.end()) return Keys.back().Value;
  const CurveKey& a = next[-1];
  const CurveKey& b = *next;
  // Above 0 even where keys share a time, as b is later than the time and a is not.
  const float length = b.Time - a.Time;
  const float t = (time - a.Time) / length;
  const float u = 1 - t;
  // A cubic Hermite blend; slopes are per unit of time, so length scales them.
  return u * u * (1 + 2 * t) * a.Value + t * t * (3 - 2 * t) * b.Value +
         length * t * u * (u * a.Out - t * b.In);
}

Color Gradient::At(float time) const {
  if (Keys.empty()) return White;
  const auto next = KeyAfter(Keys, time);
  if (next == Keys.begin()) return Keys.front().Color;
  if (next == Keys.end()) return Keys.back().Color;
  const GradientKey& a = next[-1];
  return Lerp(a.Color, next->Color, (time - a.Time) / (next->Time - a.Time));
}

}  // namespace engine
