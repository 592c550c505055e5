#include "client/core/util/vector_extensions.h"

namespace client {

Vector3 VectorExtensions::Slerp(Vector3 from, Vector3 to, float t) {
  t = Clamp01(t);
  const Vector3 start = Normalized(from), end = Normalized(to);
  const float cosine = std::clamp(Dot(start, end), -1.0f, 1.0f);
  // Where there is no bow: from or to the origin, and in nearly the same direction.
  if (start == Vector3() || end == Vector3() || cosine > 0.99999f) return Lerp(from, to, t);
  Vector3 across = Normalized(end - start * cosine);
  if (across == Vector3()) across = Normalized(Cross(start, std::abs(start.Z) < 0.9f ? Forward : Up));
  const float angle = std::acos(cosine) * t;
  return (start * std::cos(angle) + across * std::sin(angle)) *
         Lerp(from.Length(), to.Length(), t);
}

}  // namespace client
