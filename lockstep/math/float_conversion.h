// Between the simulation's numbers and the screen's. For the client alone: what comes from here may
// differ from one device to the next, and reaches a match only as a player's input.
#pragma once

#include "lockstep/math/fixed_point.h"

namespace lockstep {

inline float ToFloat(FixedPoint value) { return static_cast<float>(value.Raw) / 65536.0f; }

// Cut toward zero. Throws what isn't a number or too large.
FixedPoint FromFloat(float value);

}  // namespace lockstep
