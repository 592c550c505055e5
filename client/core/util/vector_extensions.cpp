#include "client/core/util/vector_extensions.h"

namespace client {

Vector3 VectorExtensions::Slerp(Vector3 from, Vector3 to, float t) {
  t = Clamp01(t);
  const Vector3 start = Normalized(from), end = Normalized(to);
  const float cosine = std::clamp(Dot(start, end), -1.0f, 1.0f);
  const Vector3 across = Normalized(end - start * cosine);
  // Straight where there is no bow: to or from the origin, and in the same or opposite directions.
  if (start == Vector3() || end == Vector3() || across == Vector3()) return Lerp(from, to, t);
  const float angle = std::acos(cosine) * t;
  return (start * std::cos(angle) + across * std::sin(angle)) * Lerp(from.Length(), to.Length(), t);
}

}  // namespace client
