#pragma once

#include "client/names.h"
#include "engine/math/vector.h"

namespace client {

// Copies of a vector in which one part is another.
struct VectorExtensions {
  static constexpr Vector3 WithX(Vector3 v, float value) { return {value, v.Y, v.Z}; }
  static constexpr Vector3 WithY(Vector3 v, float value) { return {v.X, value, v.Z}; }
  static constexpr Vector3 WithZ(Vector3 v, float value) { return {v.X, v.Y, value}; }
  static constexpr Vector2 WithX(Vector2 v, float value) { return {value, v.Y}; }
  static constexpr Vector2 WithY(Vector2 v, float value) { return {v.X, value}; }

  // From one place to another in a bow around the world's origin, or straight through it; t counts
  // from 0 to 1.
  static Vector3 Slerp(Vector3 from, Vector3 to, float t);
};

}  // namespace client
