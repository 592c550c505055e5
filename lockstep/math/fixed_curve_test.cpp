#include "lockstep/math/fixed_curve.h"

#include <gtest/gtest.h>

#include <cmath>

namespace lockstep {
namespace {

TEST(FixedCurve, StraightPiecesAreExact) {
  const FixedCurve straight{{{0, 0}, {1, 1}}};
  for (int64_t raw = 0; raw <= 65536; ++raw)
    ASSERT_EQ(straight.Evaluate(FixedPoint::FromRaw(raw)).Raw, raw);

  const FixedCurve minute{{{0, 10}, {60, 70}, {90, -5}}};
  for (int second = 0; second <= 60; ++second)
    EXPECT_EQ(minute.Evaluate(FixedPoint(second)), FixedPoint(10 + second));
  EXPECT_EQ(minute.Evaluate(90), -5);
}

TEST(FixedCurve, KeepsItsEndValuesOutside) {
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
  for (int64_t raw = 16384; raw < 114688; raw += 11) {
    const double t = (static_cast<double>(raw) / 65536 - 0.25) / length, t2 = t * t, t3 = t2 * t;
    const double expected = (2 * t3 - 3 * t2 + 1) * v0 + (t3 - 2 * t2 + t) * length * m0 +
                            (3 * t2 - 2 * t3) * v1 + (t3 - t2) * length * m1;
    const auto got = static_cast<double>(curve.Evaluate(FixedPoint::FromRaw(raw)).Raw);
    ASSERT_NEAR(got, expected * 65536, 16) << raw;
  }
}

}  // namespace
}  // namespace lockstep
