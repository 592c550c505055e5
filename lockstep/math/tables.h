// What FixedMath and the vectors stand on: whole numbers with 30 bits behind the point, finer than
// their results, so that those are right to the last place.
#pragma once

#include <cstdint>

namespace lockstep::internal {

uint64_t Sine(uint64_t angle);                        // of 0 to a quarter turn, in radians
uint64_t ArcTangent(uint64_t small, uint64_t large);  // of small / large, up to an eighth of a turn
uint64_t Root(uint64_t value);                        // of a plain number, rounded down

// To the nearest raw unit of a FixedPoint.
constexpr int64_t ToRaw(uint64_t value) { return static_cast<int64_t>((value + (1 << 13)) >> 14); }

}  // namespace lockstep::internal
