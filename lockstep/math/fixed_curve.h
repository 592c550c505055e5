// A curve that designers draw: how a value runs over time, distance or any share from 0 to 1.
//
//   [[0, 0], [1, 1]]                    straight: gives back exactly what it gets
//   [[0, 0, 0], [1, 1, 0]]              a third number is the slope there: slow, fast, slow
//   [[0, 0], [0.5, 1, 4, -4], [1, 0]]   two slopes, before and after the key, make a corner
//   [[0, 0], [0.5, 1, null, -4], ...    null is none: straight up to the key, then bent
//
// Before its first and after its last key a curve keeps their values; one without keys is 0.
#pragma once

#include <optional>
#include <vector>

#include "lockstep/math/fixed_point.h"

namespace lockstep {

struct CurveKey {
  FixedPoint Time;
  FixedPoint Value;
  // Value per time. Without one, the curve leaves the key straight toward its neighbour.
  std::optional<FixedPoint> SlopeBefore = {};
  std::optional<FixedPoint> SlopeAfter = {};
};
FIELDS(CurveKey, Time, Value, SlopeBefore, SlopeAfter)

struct FixedCurve {
  std::vector<CurveKey> Keys;  // each one later than the one before

  FixedPoint Evaluate(FixedPoint time) const;
};
FIELDS(FixedCurve, Keys)

void ReadJson(base::JsonReader& reader, const base::Json& json, FixedCurve& curve);
base::Json WriteJson(base::JsonWriter& writer, const FixedCurve& curve);

}  // namespace lockstep
