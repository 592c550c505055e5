/*
 * Evaluates a curve of keys in fixed point and turns it into JSON rows and back. Evaluate finds
 * the piece around a time, takes its straight line and adds a bend from the slopes. It relies on
 * times that strictly rise, which ReadJson enforces.
 */
#include "lockstep/math/fixed_curve.h"

#include "base/error.h"
#include "base/json_fields.h"

namespace lockstep {

FixedPoint FixedCurve::Evaluate(FixedPoint time) const {
  if (Keys.empty()) return 0;
  if (time <= Keys.front().Time) return Keys.front().Value;
  // A time equal to a key's starts the piece behind that key, where t is 0.
  size_t next = 1;
  while (next < Keys.size() && Keys[next].Time <= time) ++next;
  const CurveKey& from = Keys[next - 1];
  if (next == Keys.size()) return from.Value;
  const CurveKey& to = Keys[next];

  // The straight line first, in one division: exact at the keys, and t where it runs from 0 to 1.
  const FixedPoint length = to.Time - from.Time, rise = to.Value - from.Value;
  // From [60, 70] to [90, -5] at 75: 70 + -75 * 15 / 30 = 32.5.
  const FixedPoint straight = from.Value + rise * (time.Raw - from.Time.Raw) / length.Raw;

  // Then how far the slopes at both ends bend it (a cubic Hermite piece, written around its line).
  const FixedPoint leave = from.SlopeAfter ? *from.SlopeAfter * length - rise : 0;
  const FixedPoint arrive = to.SlopeBefore ? rise - *to.SlopeBefore * length : 0;
  const FixedPoint t = (time - from.Time) / length, left = 1 - t;
  // The factor t * left is 0 at both keys, so slopes never move them. For [[0, 0, 0], [1, 1, 0]]
  // at 0.25: 0.25 + 0.1875 * (-0.75 + 0.25) = 0.15625.
  return straight + t * left * (left * leave + t * arrive);
}

void ReadJson(base::JsonReader& reader, const base::Json& json, FixedCurve& curve) {
  std::vector<std::vector<std::optional<FixedPoint>>> rows;
  if (!reader.Read(json, rows)) return;
  std::vector<CurveKey> keys;
  for (const auto& row : rows) {
    if (row.size() < 2 || row.size() > 4 || !row[0] || !row[1])
      throw base::Error("a key of a curve is [time, value] with up to two slopes behind them");
    // Equal times would make a piece of length 0, by which Evaluate divides.
    if (!keys.empty() && *row[0] <= keys.back().Time)
      throw base::Error("the key at " + ToString(*row[0]) + " isn't later than the one before");
    keys.push_back({.Time = *row[0], .Value = *row[1]});
    // In a row of three, back() is row[2] again, so one number sets both slopes.
    if (row.size() > 2) keys.back().SlopeBefore = row[2], keys.back().SlopeAfter = row.back();
  }
  curve.Keys = std::move(keys);
}

base::Json WriteJson(base::JsonWriter& writer, const FixedCurve& curve) {
  std::vector<std::vector<std::optional<FixedPoint>>> rows;
  for (const CurveKey& key : curve.Keys) {
    auto& row = rows.emplace_back(std::vector<std::optional<FixedPoint>>{key.Time, key.Value});
    if (key.SlopeBefore || key.SlopeAfter) row.push_back(key.SlopeBefore);
    // Equal slopes stay one number; a missing one beside a set one is written as null.
    if (key.SlopeBefore != key.SlopeAfter) row.push_back(key.SlopeAfter);
  }
  return writer.Write(rows);
}

}  // namespace lockstep
