#include "lockstep/math/fixed_vector.h"

#include <algorithm>
#include <bit>
#include <cstdlib>
#include <ostream>

#include "lockstep/math/tables.h"

namespace lockstep {
namespace {

// The same direction with 30 bits for the longer side, so that neither short nor long ones lose
// their figures.
struct Direction {
  int64_t X = 0;
  int64_t Y = 0;

  explicit Direction(FixedVector2 v) {
    const auto magnitude = [](int64_t n) { return static_cast<uint64_t>(n < 0 ? -(n + 1) : n); };
    const int bits = 64 - std::countl_zero(magnitude(v.X.Raw) | magnitude(v.Y.Raw));
    X = bits > 30 ? v.X.Raw >> (bits - 30) : v.X.Raw * (int64_t{1} << (30 - bits));
    Y = bits > 30 ? v.Y.Raw >> (bits - 30) : v.Y.Raw * (int64_t{1} << (30 - bits));
  }
};

// The angle of (x, y) above +X for y from 0 on: 0 to 180 degrees.
FixedPoint DegreesOf(int64_t x, int64_t y) {
  auto small = static_cast<uint64_t>(y), large = static_cast<uint64_t>(std::abs(x));
  const bool steep = small > large;
  if (steep) std::swap(small, large);
  if (large == 0) return 0;
  constexpr uint64_t perRadian = 961'263'669;  // degrees, 24 bits behind the point
  const uint64_t angle = internal::ArcTangent(small, large) * perRadian;
  FixedPoint degrees = FixedPoint::FromRaw((angle + (uint64_t{1} << 37)) >> 38);
  if (steep) degrees = 90 - degrees;
  return x < 0 ? 180 - degrees : degrees;
}

}  // namespace

FixedVector2 FixedVector2::Normalize(FixedVector2 v) {
  const Direction d(v);
  const auto length = static_cast<int64_t>(
      internal::Root(static_cast<uint64_t>(d.X * d.X) + static_cast<uint64_t>(d.Y * d.Y)));
  if (length == 0) return {};
  const auto share = [&](int64_t side) {
    return FixedPoint::FromRaw((side * 65536 + (side < 0 ? -length : length) / 2) / length);
  };
  return {share(d.X), share(d.Y)};
}

FixedPoint FixedVector2::Angle(FixedVector2 a, FixedVector2 b) {
  const Direction u(a), v(b);
  return DegreesOf(u.X * v.X + u.Y * v.Y, std::abs(u.X * v.Y - u.Y * v.X));
}

FixedQuaternion FixedQuaternion::FromDegrees(FixedPoint degrees) {
  constexpr int64_t halfTurn = FixedPoint(180).Raw;
  int64_t angle = degrees.Raw % (2 * halfTurn);
  if (angle > halfTurn) angle -= 2 * halfTurn;
  if (angle <= -halfTurn) angle += 2 * halfTurn;

  // A quaternion holds sine and cosine of half the angle.
  const auto sineOfHalf = [](int64_t whole) {
    constexpr uint64_t halfRadian = 153'520'784'549;  // of a raw degree, 60 bits behind the point
    const uint64_t half = static_cast<uint64_t>(whole) * halfRadian >> 30;
    return FixedPoint::FromRaw(internal::ToRaw(internal::Sine(half)));
  };
  const int64_t size = std::abs(angle);
  const FixedPoint sine = sineOfHalf(size);
  return {.X = 0, .Y = 0, .Z = angle < 0 ? -sine : sine, .W = sineOfHalf(halfTurn - size)};
}

FixedPoint FixedQuaternion::ToDegrees() const {
  // With both signs turned, a quaternion is the same turn; half of it is always within 90 degrees.
  const FixedPoint half = DegreesOf(FixedMath::Abs(W).Raw, FixedMath::Abs(Z).Raw);
  const bool clockwise = (Z < 0) != (W < 0);
  return clockwise && half < 90 ? -half * 2 : half * 2;
}

std::ostream& operator<<(std::ostream& out, FixedVector2 v) {
  return out << '(' << v.X << ", " << v.Y << ')';
}

}  // namespace lockstep
