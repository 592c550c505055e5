/*
 * Tests the curve's evaluation and its data form. Evaluation is held against exact line values,
 * the end values and a cubic Hermite formula in floating point. The data form is tested through a
 * small struct, once by reading and writing the same text, once by the messages for bad input.
 */
#include "lockstep/math/fixed_curve.h"

#include <gtest/gtest.h>

#include "base/error.h"
#include "base/json_fields.h"
#include "lockstep/math/fixed_vector.h"

namespace lockstep {
namespace {

TEST(FixedCurve, StraightPiecesAreExact) {
  const FixedCurve straight{{{0, 0}, {1, 1}}};
  for (int64_t raw = 0; raw <= 65536; ++raw)
    ASSERT_EQ(straight.Evaluate(FixedPoint::FromRaw(raw)).Raw, raw);

  // Rises by 1 a second for a minute, so each whole second has an exact value; 90 is the last key
  // itself.
  const FixedCurve minute{{{0, 10}, {60, 70}, {90, -5}}};
  for (int second = 0; second <= 60; ++second)
    EXPECT_EQ(minute.Evaluate(FixedPoint(second)), FixedPoint(10 + second));
  EXPECT_EQ(minute.Evaluate(90), -5);
}

TEST(FixedCurve, KeepsItsEndValuesOutside) {
  // The steep inner slopes of 9 must not carry on beyond the keys.
  const FixedCurve curve{{{1, 3, {}, 9}, {2, 4, 9, {}}}};
  EXPECT_EQ(curve.Evaluate(-100), 3);
  EXPECT_EQ(curve.Evaluate(100), 4);
  EXPECT_EQ(FixedCurve().Evaluate(1), 0);
}

TEST(FixedCurve, SlopesMakeHermitePieces) {
  const double v0 = 0.5, v1 = -2, m0 = 3, m1 = -1, length = 1.5;
  const FixedCurve curve{{{0.25_fp, 0.5_fp, {}, 3}, {1.75_fp, -2, -1, {}}}};
  EXPECT_EQ(curve.Evaluate(0.25_fp), 0.5_fp);
  EXPECT_EQ(curve.Evaluate(1.75_fp), -2);
  // Raw 16384 is 0.25 and 114688 is 1.75, the two keys. The allowed gap of 16 raw units, about
  // 0.00024, leaves room for the rounding of the fixed-point steps.
  for (int64_t raw = 16384; raw < 114688; raw += 11) {
    const double t = (static_cast<double>(raw) / 65536 - 0.25) / length, t2 = t * t, t3 = t2 * t;
    const double expected = (2 * t3 - 3 * t2 + 1) * v0 + (t3 - 2 * t2 + t) * length * m0 +
                            (3 * t2 - 2 * t3) * v1 + (t3 - t2) * length * m1;
    const auto got = static_cast<double>(curve.Evaluate(FixedPoint::FromRaw(raw)).Raw);
    ASSERT_NEAR(got, expected * 65536, 16) << raw;
  }
}

struct Pace {
  FixedPoint Speed;
  FixedVector2 Range;
  FixedCurve Curve;
};
FIELDS(Pace, Speed, Range, Curve)

TEST(FixedCurve, DataFilesHoldPlainNumbers) {
  // The four keys cover the row forms: one slope for both sides, null before, null after, and no
  // slope.
  const std::string text = R"({"Speed":0.01,"Range":{"X":-0.5,"Y":12},)"
                           R"("Curve":[[0,0,2],[0.25,1,null,-4],[0.5,3,1,null],[1,0]]})";
  Pace pace;
  base::ReadFields(base::Json::Parse(text), pace);
  // 0.01 * 65536 is 655.36, cut to 655.
  EXPECT_EQ(pace.Speed.Raw, 655);
  EXPECT_EQ(pace.Range, (FixedVector2{-0.5_fp, 12}));
  const auto& keys = pace.Curve.Keys;
  EXPECT_EQ(keys.at(0).SlopeAfter, 2);
  EXPECT_EQ(keys.at(1).SlopeBefore, std::nullopt);
  EXPECT_EQ(keys.at(1).SlopeAfter, -4);
  EXPECT_EQ(keys.at(3).SlopeBefore, std::nullopt);
  // Compared as text, so 655 must come out as 0.01 again, and the fields in their order with each
  // null kept.
  EXPECT_EQ(base::WriteFields(pace).ToText(), text);
}

TEST(FixedCurve, FaultsOfDataFilesAreToldWithTheirPlace) {
  const struct {
    const char* Text;
    const char* Fault;
  } cases[] = {
      {R"({"Speed": "fast"})", "Speed: a number is expected"},
      {R"({"Speed": 1e20})", "Speed: a number below"},
      {R"({"Curve": [[0, 0], [1, true]]})", "Curve[1][1]: a number is expected"},
      {R"({"Curve": [[0, 0], [1]]})", "Curve: a key of a curve is"},
      {R"({"Curve": [[0, 0], [1, 1], [1, 2]]})", "Curve: the key at 1 isn't later"},
  };
  // The thrown text need only contain the expected part, which starts with the path to the bad
  // value. For a fault in a key as a whole, that path stops at Curve.
  for (const auto& c : cases) {
    Pace pace;
    try {
      base::ReadFields(base::Json::Parse(c.Text), pace);
      // Reached only when the bad text was read without an error.
      ADD_FAILURE() << c.Text;
    } catch (const base::Error& error) {
      EXPECT_NE(std::string(error.what()).find(c.Fault), std::string::npos) << error.what();
    }
  }
}

}  // namespace
}  // namespace lockstep
