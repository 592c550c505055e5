// Between the simulation's numbers and the screen's. For the client alone: what comes from here may
// differ from one device to the next, and reaches a match only as a player's input.
#pragma once

#include "base/error.h"
#include "lockstep/math/fixed_point.h"

namespace lockstep {

inline float ToFloat(FixedPoint value) { return static_cast<float>(value.Raw) / 65536.0f; }

// Cut toward zero. Throws what is too large or no number at all.
inline FixedPoint FromFloat(float value) {
  const float raw = value * 65536.0f;
  if (!(raw >= -0x1p63f && raw < 0x1p63f))
    throw base::Error::OutOfRange("value", std::to_string(value), "The number doesn't fit");
  return FixedPoint::FromRaw(static_cast<int64_t>(raw));
}

// Real time, as a clock of the client counts it: hand over seconds. Nothing of it reaches a match.
struct RealTime {
  int64_t Nanoseconds = 0;

  constexpr RealTime() = default;
  constexpr RealTime(double seconds)  // what runs backwards, or is no number, counts as none
      : Nanoseconds(seconds > 0 ? static_cast<int64_t>((seconds < 1e9 ? seconds : 1e9) * 1e9 + 0.5)
                                : 0) {}
  static constexpr RealTime Milliseconds(int64_t count) {
    RealTime time;
    time.Nanoseconds = count * 1'000'000;
    return time;
  }
  constexpr auto operator<=>(const RealTime&) const = default;
};

}  // namespace lockstep
