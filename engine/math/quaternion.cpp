/*
 * Makes rotations from an axis, angles or a direction, reads the angles back and blends two
 * rotations. A product applies its right side first, which gives FromAngles the order z, x, y.
 * Angles undoes just that order, so the two must change together.
 */
#include "engine/math/quaternion.h"

namespace engine {
namespace {

Quaternion Unit(Quaternion q) {
  const float length = std::sqrt(q.X * q.X + q.Y * q.Y + q.Z * q.Z + q.W * q.W);
  return length > 0 ? Quaternion{q.X / length, q.Y / length, q.Z / length, q.W / length}
                    : Quaternion();
}

float From0To360(float degrees) {
  float turned = std::fmod(degrees, 360.0f);
  // fmod keeps the sign: -90 becomes 270 here.
  if (turned < 0) turned += 360;
  return turned < 360 ? turned : 0;  // a tiny negative angle rounds up to 360
}

}  // namespace

Quaternion Quaternion::About(Vector3 axis, float degrees) {
  const float half = degrees * ToRadians / 2;
  const Vector3 v = Normalized(axis) * std::sin(half);
  if (v == Vector3()) return {};  // about no axis
  return {v.X, v.Y, v.Z, std::cos(half)};
}

Quaternion Quaternion::FromAngles(Vector3 degrees) {
  return About(Up, degrees.Y) * About(Right, degrees.X) * About(Forward, degrees.Z);
}

Quaternion Quaternion::Looking(Vector3 direction, Vector3 up) {
  const Vector3 z = Normalized(direction);
  if (z == Vector3()) return {};
  Vector3 x = Normalized(Cross(up, z));
  // Reached when up lies along the direction. Up is tried next, or Forward if the direction is
  // itself steep.
  if (x == Vector3()) x = Normalized(Cross(std::abs(z.Y) < 0.9f ? Up : Forward, z));
  const Vector3 y = Cross(z, x);
  // The largest of the four parts first, so that nothing is divided by a small number.
  const float trace = x.X + y.Y + z.Z;
  Quaternion q;
  if (trace > 0) {
    // Each branch holds the quaternion times four times one of its parts, here W; Unit takes that
    // factor out. No rotation gives (0, 0, 0, 4).
    q = {y.Z - z.Y, z.X - x.Z, x.Y - y.X, 1 + trace};
  } else if (x.X > y.Y && x.X > z.Z) {
    q = {1 + x.X - y.Y - z.Z, x.Y + y.X, z.X + x.Z, y.Z - z.Y};
  } else if (y.Y > z.Z) {
    q = {x.Y + y.X, 1 + y.Y - x.X - z.Z, y.Z + z.Y, z.X - x.Z};
  } else {
    q = {z.X + x.Z, y.Z + z.Y, 1 + z.Z - x.X - y.Y, x.Y - y.X};
  }
  return Unit(q);
}

Vector3 Quaternion::Angles() const {
  // A turn about z leaves Forward alone, so x and y can be read from it.
  const Vector3 forward = *this * Forward;
  // Rounding may carry the sine past 1, where asin has no answer.
  const float sine = std::clamp(-forward.Y, -1.0f, 1.0f);
  const float x = std::asin(sine) * ToDegrees;
  if (std::abs(sine) >
      0.999999f) {  // looking straight up or down: y and z turn the same way, z takes none
    const Vector3 right = *this * Right;
    return {From0To360(x), From0To360(std::atan2(-right.Z, right.X) * ToDegrees), 0};
  }
  const float z = std::atan2((*this * Right).Y, (*this * Up).Y) * ToDegrees;
  return {From0To360(x), From0To360(std::atan2(forward.X, forward.Z) * ToDegrees), From0To360(z)};
}

Quaternion Slerp(Quaternion a, Quaternion b, float t) {
  float cosine = a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
  if (cosine < 0) {
    // b and -b are the same rotation; the sign with the positive cosine lies on the shorter way.
    b = {-b.X, -b.Y, -b.Z, -b.W};
    cosine = -cosine;
  }
  float wa = 1 - t;
  float wb = t;
  // For nearly equal rotations sin(angle) nears 0, so the plain weights stay and Unit mends the
  // length.
  if (cosine < 0.9995f) {
    const float angle = std::acos(cosine);
    wa = std::sin(wa * angle) / std::sin(angle);
    wb = std::sin(wb * angle) / std::sin(angle);
  }
  return Unit({a.X * wa + b.X * wb, a.Y * wa + b.Y * wb, a.Z * wa + b.Z * wb, a.W * wa + b.W * wb});
}

}  // namespace engine
