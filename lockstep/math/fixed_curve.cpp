#include "lockstep/math/fixed_curve.h"

namespace lockstep {

FixedPoint FixedCurve::Evaluate(FixedPoint time) const {
  if (Keys.empty()) return 0;
  if (time <= Keys.front().Time) return Keys.front().Value;
  size_t next = 1;
  while (next < Keys.size() && Keys[next].Time <= time) ++next;
  const CurveKey& from = Keys[next - 1];
  if (next == Keys.size()) return from.Value;
  const CurveKey& to = Keys[next];

  // The straight line first, in one division: exact at the keys, and t where it runs from 0 to 1.
  const FixedPoint length = to.Time - from.Time, rise = to.Value - from.Value;
  const FixedPoint straight = from.Value + rise * (time.Raw - from.Time.Raw) / length.Raw;

  // Then how far the slopes at both ends bend it (a cubic Hermite piece, written around its line).
  const FixedPoint leave = from.SlopeAfter ? *from.SlopeAfter * length - rise : 0;
  const FixedPoint arrive = to.SlopeBefore ? rise - *to.SlopeBefore * length : 0;
  const FixedPoint t = (time - from.Time) / length, left = 1 - t;
  return straight + t * left * (left * leave + t * arrive);
}

}  // namespace lockstep
