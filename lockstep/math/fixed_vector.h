// Points, directions and turns of the simulation.
//
//   FixedVector2 velocity = FixedVector2::FromAngle(angle) * speed;
//   FixedPoint way = FixedVector2::Distance(from, to);
#pragma once

#include "lockstep/math/fixed_math.h"

namespace lockstep {

struct FixedVector2 {
  FixedPoint X;
  FixedPoint Y;

  static const FixedVector2 Down;  // (0, -1)

  // (cos, sin) of an angle in radians.
  static FixedVector2 FromAngle(FixedPoint angle) {
    return {FixedMath::Cos(angle), FixedMath::Sin(angle)};
  }
  static FixedVector2 Normalize(FixedVector2 v);  // zero stays zero
  static constexpr FixedPoint Dot(FixedVector2 a, FixedVector2 b) { return a.X * b.X + a.Y * b.Y; }
  static FixedPoint Distance(FixedVector2 a, FixedVector2 b) { return (b - a).Magnitude(); }
  // In degrees, 0 to 180; 0 when one of them is zero.
  static FixedPoint Angle(FixedVector2 a, FixedVector2 b);
  static constexpr FixedVector2 Lerp(FixedVector2 a, FixedVector2 b, FixedPoint t) {
    return a + (b - a) * t;
  }

  // The root of X * X + Y * Y, each a FixedPoint product: 0 for what is shorter than 1/256.
  FixedPoint Magnitude() const { return FixedMath::Sqrt(Dot(*this, *this)); }

  friend constexpr bool operator==(FixedVector2, FixedVector2) = default;
  friend constexpr FixedVector2 operator+(FixedVector2 a, FixedVector2 b) {
    return {a.X + b.X, a.Y + b.Y};
  }
  friend constexpr FixedVector2 operator-(FixedVector2 a, FixedVector2 b) {
    return {a.X - b.X, a.Y - b.Y};
  }
  friend constexpr FixedVector2 operator-(FixedVector2 v) { return {-v.X, -v.Y}; }
  friend constexpr FixedVector2 operator*(FixedVector2 v, FixedPoint s) {
    return {v.X * s, v.Y * s};
  }
  friend constexpr FixedVector2 operator*(FixedPoint s, FixedVector2 v) { return v * s; }
  constexpr FixedVector2& operator+=(FixedVector2 b) { return *this = *this + b; }
  constexpr FixedVector2& operator-=(FixedVector2 b) { return *this = *this - b; }
  constexpr FixedVector2& operator*=(FixedPoint s) { return *this = *this * s; }
};
FIELDS(FixedVector2, X, Y)
inline constexpr FixedVector2 FixedVector2::Down{0, -1};

struct FixedVector3 {
  FixedPoint X;
  FixedPoint Y;
  FixedPoint Z;

  friend constexpr bool operator==(FixedVector3, FixedVector3) = default;
  friend constexpr FixedVector3 operator+(FixedVector3 a, FixedVector3 b) {
    return {a.X + b.X, a.Y + b.Y, a.Z + b.Z};
  }
  friend constexpr FixedVector3 operator-(FixedVector3 a, FixedVector3 b) {
    return {a.X - b.X, a.Y - b.Y, a.Z - b.Z};
  }
  friend constexpr FixedVector3 operator*(FixedVector3 v, FixedPoint s) {
    return {v.X * s, v.Y * s, v.Z * s};
  }
  friend constexpr FixedVector3 operator*(FixedPoint s, FixedVector3 v) { return v * s; }
};
FIELDS(FixedVector3, X, Y, Z)

// A turn in space. The simulation itself turns about the forward axis only, (0, 0, 1).
struct FixedQuaternion {
  FixedPoint X;
  FixedPoint Y;
  FixedPoint Z;
  FixedPoint W = 1;

  static FixedQuaternion FromDegrees(FixedPoint degrees);
  // How far it turns about the forward axis: above -180, up to 180.
  FixedPoint ToDegrees() const;

  friend constexpr bool operator==(FixedQuaternion, FixedQuaternion) = default;
};
FIELDS(FixedQuaternion, X, Y, Z, W)

std::ostream& operator<<(std::ostream& out, FixedVector2 v);  // (1, -0.5)

}  // namespace lockstep
