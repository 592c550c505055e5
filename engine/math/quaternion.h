// A rotation. Angles are in degrees, counter-clockwise: a turn about z leads from right to up.
#pragma once

#include "engine/math/vector.h"

namespace engine {

struct Quaternion {
  float X = 0;
  float Y = 0;
  float Z = 0;
  float W = 1;  // no rotation

  constexpr bool operator==(const Quaternion&) const = default;

  // Turns about the world's z, then x, then y axis.
  static Quaternion FromAngles(Vector3 degrees);
  static Quaternion About(Vector3 axis, float degrees);
  // Turns Forward into the given direction and Up as near to `up` as it can be.
  static Quaternion Looking(Vector3 direction, Vector3 up = Up);

  // The three angles of FromAngles, each from 0 up to 360.
  Vector3 Angles() const;

  // b first, then a.
  friend constexpr Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
            a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
            a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X,
            a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z};
  }
  friend constexpr Vector3 operator*(Quaternion q, Vector3 v) {
    const Vector3 axis(q.X, q.Y, q.Z);
    const Vector3 t = Cross(axis, v) * 2;
    return v + t * q.W + Cross(axis, t);
  }
  constexpr Quaternion Inverse() const { return {-X, -Y, -Z, W}; }
};

// The shortest way from a to b, at an even speed.
Quaternion Slerp(Quaternion a, Quaternion b, float t);

}  // namespace engine
