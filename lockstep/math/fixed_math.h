// Functions on FixedPoint. Angles are radians, 0 along +X, counter-clockwise. Results are right to
// about two raw units, and mirror images are exact: Cos(Pi - a) is -Cos(a), HalfPi is straight up.
#pragma once

#include "lockstep/math/fixed_point.h"

namespace lockstep {

struct FixedMath {
  static constexpr FixedPoint Pi = FixedPoint::FromRaw(205887);
  static constexpr FixedPoint HalfPi = FixedPoint::FromRaw(102943);
  static constexpr FixedPoint TwoPi = FixedPoint::FromRaw(411774);
  static constexpr FixedPoint DegreesToRadians = FixedPoint::FromRaw(1143);
  static constexpr FixedPoint RadiansToDegrees = FixedPoint::FromRaw(3754936);

  static constexpr FixedPoint Min(FixedPoint a, FixedPoint b) { return b < a ? b : a; }
  static constexpr FixedPoint Max(FixedPoint a, FixedPoint b) { return a < b ? b : a; }
  static constexpr FixedPoint Clamp(FixedPoint value, FixedPoint least, FixedPoint most) {
    return Max(least, Min(value, most));
  }
  static constexpr FixedPoint Abs(FixedPoint value) { return value < 0 ? -value : value; }

  // To the nearest whole number, halves to the even one.
  static constexpr FixedPoint Round(FixedPoint value) {
    const int64_t whole = value.Raw >> 16, fraction = value.Raw & 0xFFFF;
    const bool up = fraction > 32768 || (fraction == 32768 && whole % 2 != 0);
    return FixedPoint(whole + up);
  }

  // From a to b as t goes from 0 to 1, and on beyond them.
  static constexpr FixedPoint Lerp(FixedPoint a, FixedPoint b, FixedPoint t) {
    return a + (b - a) * t;
  }

  static FixedPoint Sqrt(FixedPoint value);  // 0 for negative numbers
  static FixedPoint Sin(FixedPoint angle);
  static FixedPoint Cos(FixedPoint angle);
  static FixedPoint Atan2(FixedPoint y, FixedPoint x);  // -Pi to Pi; 0 for (0, 0)
};

}  // namespace lockstep
