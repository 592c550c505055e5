// Points, directions and sizes. x is right, y up, z away from the viewer.
#pragma once

#include <algorithm>
#include <cmath>

namespace engine {

inline constexpr float Pi = 3.14159265358979f;
// Angles are kept in degrees, but the functions of <cmath> take radians: 180 * ToRadians is Pi.
inline constexpr float ToRadians = Pi / 180;
inline constexpr float ToDegrees = 180 / Pi;

// Between two values, also beyond them: t isn't clamped.
template <class T>
constexpr T Lerp(const T& a, const T& b, float t) {
  // From 2 to 4, t = 1.5 gives 5. It needs only +, - and * by a float, so vectors and colours work
  // too.
  return a + (b - a) * t;
}
// Not a number fails the comparison and becomes 0.
constexpr float Clamp01(float value) { return value > 0 ? std::min(value, 1.0f) : 0.0f; }

struct Vector2 {
  float X = 0;
  float Y = 0;

  // An axis other than 0 gives Y.
  float& operator[](int axis) { return axis == 0 ? X : Y; }
  float operator[](int axis) const { return axis == 0 ? X : Y; }
  // Exact, without tolerance: values reached by different sums may count as unequal.
  constexpr bool operator==(const Vector2&) const = default;

  constexpr Vector2 operator-() const { return {-X, -Y}; }
  constexpr Vector2 operator+(Vector2 b) const { return {X + b.X, Y + b.Y}; }
  constexpr Vector2 operator-(Vector2 b) const { return {X - b.X, Y - b.Y}; }
  // Part by part, as for a scale; Dot gives the sum of the products.
  constexpr Vector2 operator*(Vector2 b) const { return {X * b.X, Y * b.Y}; }
  constexpr Vector2 operator/(Vector2 b) const { return {X / b.X, Y / b.Y}; }
  constexpr Vector2 operator*(float s) const { return {X * s, Y * s}; }
  constexpr Vector2 operator/(float s) const { return {X / s, Y / s}; }
  constexpr Vector2& operator+=(Vector2 b) { return *this = *this + b; }
  constexpr Vector2& operator-=(Vector2 b) { return *this = *this - b; }
  constexpr Vector2& operator*=(float s) { return *this = *this * s; }

  // hypot keeps the squares of very large or very small parts from overflowing or vanishing on the
  // way.
  float Length() const { return std::hypot(X, Y); }
};
constexpr Vector2 operator*(float s, Vector2 v) { return v * s; }

struct Vector3 {
  float X = 0;
  float Y = 0;
  float Z = 0;

  constexpr Vector3() = default;
  constexpr Vector3(float x, float y, float z = 0) : X(x), Y(y), Z(z) {}
  // Not explicit, so a Vector2 can stand where a Vector3 is wanted and lies at z = 0. XY goes back
  // and drops z.
  constexpr Vector3(Vector2 v, float z = 0) : X(v.X), Y(v.Y), Z(z) {}
  constexpr Vector2 XY() const { return {X, Y}; }

  // 0 is X, 1 is Y, and other values give Z.
  float& operator[](int axis) { return axis == 0 ? X : axis == 1 ? Y : Z; }
  float operator[](int axis) const { return axis == 0 ? X : axis == 1 ? Y : Z; }
  constexpr bool operator==(const Vector3&) const = default;

  constexpr Vector3 operator-() const { return {-X, -Y, -Z}; }
  constexpr Vector3 operator+(Vector3 b) const { return {X + b.X, Y + b.Y, Z + b.Z}; }
  constexpr Vector3 operator-(Vector3 b) const { return {X - b.X, Y - b.Y, Z - b.Z}; }
  constexpr Vector3 operator*(Vector3 b) const { return {X * b.X, Y * b.Y, Z * b.Z}; }
  constexpr Vector3 operator*(float s) const { return {X * s, Y * s, Z * s}; }
  constexpr Vector3 operator/(float s) const { return {X / s, Y / s, Z / s}; }
  constexpr Vector3& operator+=(Vector3 b) { return *this = *this + b; }
  constexpr Vector3& operator-=(Vector3 b) { return *this = *this - b; }
  constexpr Vector3& operator*=(float s) { return *this = *this * s; }

  float Length() const { return std::hypot(X, Y, Z); }
};
constexpr Vector3 operator*(float s, Vector3 v) { return v * s; }

inline constexpr Vector3 One{1, 1, 1};
inline constexpr Vector3 Right{1, 0, 0};
inline constexpr Vector3 Up{0, 1, 0};
// The direction that Quaternion::Looking turns and that the projections in Matrix look along;
// changing it alone would break both.
inline constexpr Vector3 Forward{0, 0, 1};

constexpr float Dot(Vector2 a, Vector2 b) { return a.X * b.X + a.Y * b.Y; }
// For vectors of length 1 this is the cosine of their angle: 1 along, 0 across, -1 opposed.
constexpr float Dot(Vector3 a, Vector3 b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
// Right × Up = Forward.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
  // Swapping a and b flips the sign. Parallel vectors give zero, by which Quaternion::Looking
  // notices that up is of no use.
  return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
}

// Of length 1 in the same direction. What is too short to have one (up to 0.00001) gives zero.
template <class Vector>
Vector Normalized(Vector v) {
  const float length = v.Length();
  // (3, 4) has length 5 and gives (0.6, 0.8). The quaternions compare the result with Vector3() to
  // find a missing axis or direction, so it must be exactly zero then.
  return length > 0.00001f ? v / length : Vector();
}

}  // namespace engine
