// The random numbers of a match: a plain value, copied and rolled back with the frame. Every call
// takes one step of it, whatever its bounds, so that all devices stay together.
//
//   FixedPoint chance = f.RNG().Next();
//   FrameRandom ofThisCell(seed + cell);      // cheap; neighbouring seeds have nothing in common
#pragma once

#include <cstdint>

#include "lockstep/math/fixed_point.h"

namespace lockstep {

struct FrameRandom {
  uint64_t State = 0;
  uint64_t Increment = 0x9E3779B97F4A7C15;  // odd: all 2^64 states come by

  constexpr FrameRandom() = default;
  explicit constexpr FrameRandom(int32_t seed) : State(static_cast<uint64_t>(seed)) {}

  // From 0 up to, but not including, 1.
  constexpr FixedPoint Next() { return FixedPoint::FromRaw(Below(65536)); }
  // From min up to, but not including, max; min when there is nothing between them.
  constexpr FixedPoint NextFixed(FixedPoint min, FixedPoint max) {
    const uint64_t span = static_cast<uint64_t>(max.Raw) - static_cast<uint64_t>(min.Raw);
    return min + FixedPoint::FromRaw(Below(min < max ? span : 0));
  }
  constexpr int32_t NextInt(int32_t min, int32_t max) {
    return static_cast<int32_t>(min + static_cast<int64_t>(Below(min < max ? Span(min, max) : 0)));
  }
  // The same with max among the results.
  constexpr int32_t NextInclusive(int32_t min, int32_t max) {
    return static_cast<int32_t>(min +
                                static_cast<int64_t>(Below(min < max ? Span(min, max) + 1 : 0)));
  }

 private:
  static constexpr uint64_t Span(int32_t min, int32_t max) {
    return static_cast<uint64_t>(int64_t{max} - int64_t{min});
  }

  // 0 to span - 1, or 0: the span times 32 random bits, seen as a fraction.
  constexpr uint64_t Below(uint64_t span) {
    const uint64_t bits = Step() >> 32;
    return (span >> 32) * bits + ((span & 0xFFFFFFFF) * bits >> 32);
  }

  constexpr uint64_t Step() {
    State += Increment;
    uint64_t bits = State;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    return bits ^ bits >> 31;
  }
};
FIELDS(FrameRandom, State, Increment)

}  // namespace lockstep
