#include "lockstep/math/fixed_math.h"

#include <bit>
#include <cstdlib>
#include <utility>

#include "lockstep/math/tables.h"

namespace lockstep {
namespace {

constexpr int64_t pi = FixedMath::Pi.Raw, halfPi = FixedMath::HalfPi.Raw;

uint64_t Magnitude(int64_t raw) {
  const auto bits = static_cast<uint64_t>(raw);
  return raw < 0 ? -bits : bits;
}

FixedPoint Signed(bool negative, int64_t raw) { return FixedPoint::FromRaw(negative ? -raw : raw); }

// The same direction within half a turn either way. The first turn counts as TwoPi to the raw unit,
// so that reflected angles give mirrored directions; what is farther round is measured by the true
// length of a turn, or its error would grow with each.
int64_t WithinHalfTurn(uint64_t angle) {
  if (angle <= uint64_t{pi}) return static_cast<int64_t>(angle);
  if (angle <= 3 * uint64_t{pi}) return static_cast<int64_t>(angle) - FixedMath::TwoPi.Raw;
  // 2^64 of these are a turn: whole turns fall off at the top.
  const auto parts = static_cast<int64_t>(angle * 44'798'133'900'177);
  return ((parts >> 32) * 411'775 + (int64_t{1} << 31)) >> 32;
}

// For 0 to half a turn.
int64_t SineOf(int64_t angle) {
  if (angle > halfPi) angle = pi - angle;
  return internal::ToRaw(internal::Sine(static_cast<uint64_t>(angle) << 14));
}

}  // namespace

FixedPoint FixedMath::Sin(FixedPoint angle) {
  const int64_t direction = WithinHalfTurn(Magnitude(angle.Raw));
  return Signed((angle.Raw < 0) != (direction < 0), SineOf(std::abs(direction)));
}

FixedPoint FixedMath::Cos(FixedPoint angle) {
  const int64_t direction = std::abs(WithinHalfTurn(Magnitude(angle.Raw)));
  // Not by the sine of a quarter turn more: Pi is odd, and both sides have to come out alike.
  return direction <= halfPi ? Signed(false, SineOf(halfPi - direction))
                             : Signed(true, SineOf(halfPi - (pi - direction)));
}

FixedPoint FixedMath::Atan2(FixedPoint y, FixedPoint x) {
  uint64_t small = Magnitude(y.Raw), large = Magnitude(x.Raw);
  const bool steep = small > large;
  if (steep) std::swap(small, large);
  if (large == 0) return 0;
  int64_t angle = internal::ToRaw(internal::ArcTangent(small, large));
  if (steep) angle = halfPi - angle;
  if (x < 0) angle = pi - angle;
  return Signed(y < 0, angle);
}

FixedPoint FixedMath::Sqrt(FixedPoint value) {
  if (value <= 0) return 0;
  // The raw root is that of raw * 2^16. Taken from the number moved up as far as it goes, it has
  // 32 bits; `up` says how far they are from their place.
  const auto raw = static_cast<uint64_t>(value.Raw);
  const int pairs = std::countl_zero(raw) / 2, up = 8 - pairs;
  const uint64_t n = raw << 2 * pairs, root = internal::Root(n);
  if (up <= 0) return FixedPoint::FromRaw(root >> -up);
  return FixedPoint::FromRaw((root << up) + ((n - root * root) << up) / (2 * root));
}

}  // namespace lockstep
