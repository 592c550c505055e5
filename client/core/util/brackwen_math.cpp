/*
 * Finds where two segments cross by solving for the position along each with cross products.
 */
#include "client/core/util/brackwen_math.h"

namespace client {

bool BrackwenMath::LineSegmentsIntersection(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4,
                                            Vector3& intersection) {
  const auto cross = [](Vector2 a, Vector2 b) { return a.X * b.Y - a.Y * b.X; };
  intersection = {};
  const Vector2 first = p2 - p1;
  const Vector2 second = p4 - p3;
  const float d = cross(first, second);
  // Zero for parallels, even overlapping ones, and for a segment of no length. Leaving here also
  // avoids the division by zero below.
  if (d == 0) return false;
  // How far along the second and the first line they meet.
  const float u = -cross(first, p3 - p1) / d;
  const float t = cross(p3 - p1, second) / d;
  if (u < 0 || u > 1 || t < 0 || t > 1) return false;
  // For (0,0)–(2,2) and (0,2)–(2,0), d is -8, u and t are both 0.5, and the point is (1,1).
  intersection = p1 + first * t;
  return true;
}

}  // namespace client
