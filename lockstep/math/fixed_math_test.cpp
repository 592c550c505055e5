/*
 * Holds sine, cosine, arc tangent, root, rounding, vectors and turns either to the long double
 * results of the standard library, with the error counted in raw units, or to exact equality where
 * a symmetry or a definition gives the answer. Each random test seeds a generator of its own, so
 * its arguments repeat from run to run whatever the order of the tests. The last test knows no
 * true values: it folds many results into one number and pins that.
 */
#include "lockstep/math/fixed_math.h"

#include <gtest/gtest.h>

#include <cmath>
#include <random>

#include "lockstep/math/fixed_vector.h"

namespace lockstep {
namespace {

using Exact = long double;

constexpr FixedPoint Raw(int64_t raw) { return FixedPoint::FromRaw(raw); }
Exact ToExact(FixedPoint value) { return static_cast<Exact>(value.Raw) / 65536; }
// In raw units.
Exact Error(FixedPoint value, Exact expected) {
  return std::fabs(static_cast<Exact>(value.Raw) - expected * 65536);
}

// Numbers of every size, both signs.
FixedPoint AnyNumber(std::mt19937_64& random, int mostBits = 63) {
  // The width is drawn first and the digits after it, so short numbers come as often as long ones;
  // plain random bits would nearly always be huge. With 3 bits the arithmetic shift by 61 leaves
  // -4 to 3. No standard distribution is used, since their results differ between libraries.
  const int bits = static_cast<int>(random() % static_cast<uint64_t>(mostBits)) + 1;
  return Raw(static_cast<int64_t>(random()) >> (64 - bits));
}

TEST(FixedMath, SineAndCosineAreRightHoweverFarTheAngle) {
  std::mt19937_64 random(2);
  for (int i = 0; i < 300'000; ++i) {
    // The first 200,000 angles step by 7 raw units from about -10.7 to 10.7 radians, more than a
    // full turn each way. The others reach 2^45 raw units, over 500 million radians.
    const FixedPoint angle = i < 200'000 ? Raw(i * 7 - 700'000) : AnyNumber(random, 46);
    ASSERT_LT(Error(FixedMath::Sin(angle), std::sin(ToExact(angle))), 2.1) << angle;
    ASSERT_LT(Error(FixedMath::Cos(angle), std::cos(ToExact(angle))), 2.1) << angle;
  }
}

// A shot to the left flies as the same shot to the right does, and one straight up keeps its
// column.
TEST(FixedMath, MirroredAnglesGiveMirroredDirections) {
  for (int64_t raw = 0; raw <= FixedMath::Pi.Raw; ++raw) {
    const FixedPoint angle = Raw(raw), mirrored = FixedMath::Pi - angle;
    const FixedVector2 direction = FixedVector2::FromAngle(angle);
    ASSERT_EQ(FixedVector2::FromAngle(mirrored), (FixedVector2{-direction.X, direction.Y})) << raw;
    ASSERT_EQ(FixedVector2::FromAngle(-angle), (FixedVector2{direction.X, -direction.Y})) << raw;
    // This is two Pi less the angle, so it must point exactly where -angle does, although Pi is
    // itself a rounded number here.
    ASSERT_EQ(FixedVector2::FromAngle(mirrored + FixedMath::Pi),
              (FixedVector2{direction.X, -direction.Y}))
        << raw;
    // With X zero both calls below get the same arguments, and one result would have to equal Pi
    // less itself.
    if (direction.X == 0) continue;  // its own mirror image
    ASSERT_EQ(FixedMath::Atan2(direction.Y, -direction.X),
              FixedMath::Pi - FixedMath::Atan2(direction.Y, direction.X))
        << raw;
  }
  EXPECT_EQ(FixedVector2::FromAngle(FixedMath::HalfPi), (FixedVector2{0, 1}));
  EXPECT_EQ(FixedMath::Atan2(1, 0), FixedMath::HalfPi);
  EXPECT_EQ(FixedMath::Atan2(0, -1), FixedMath::Pi);
}

TEST(FixedMath, ArcTangentIsRightForNumbersOfEverySize) {
  std::mt19937_64 random(3);
  for (int i = 0; i < 200'000; ++i) {
    const FixedPoint y = AnyNumber(random), x = AnyNumber(random);
    ASSERT_LT(Error(FixedMath::Atan2(y, x), std::atan2(ToExact(y), ToExact(x))), 1.5) << y << x;
  }
  EXPECT_EQ(FixedMath::Atan2(0, 0), 0);
}

TEST(FixedMath, RootIsExactlyTheLargestWhoseSquareFits) {
  std::mt19937_64 random(4);
  const auto check = [](uint64_t raw) {
    // The raw root of raw / 65536 is the root of raw * 65536, which needs up to 79 bits. For raw 2
    // that is 131072, and the root is 362: 362² is 131044, 363² already 131769.
    const unsigned __int128 wanted = static_cast<unsigned __int128>(raw) << 16;
    const auto root =
        static_cast<unsigned __int128>(FixedMath::Sqrt(Raw(static_cast<int64_t>(raw))).Raw);
    // A failed ASSERT leaves only this lambda, so the loops below go on with the next number.
    ASSERT_TRUE(root * root <= wanted && wanted < (root + 1) * (root + 1)) << raw;
  };
  for (uint64_t raw = 0; raw < 100'000; ++raw) check(raw);
  for (int i = 0; i < 200'000; ++i) {
    // Shifting by 1 to 63 keeps the number below 2^63, so it doesn't turn negative as a raw value.
    check(random() >> (random() % 63 + 1));
    // Around squares, where one too many shows.
    const uint64_t side = random() >> 33;
    // For side 3, raw 9 has the root 768 exactly, while raw 8 must stay at 724. Adding UINT64_MAX
    // wraps to one less, which zero has to be spared.
    check(side * side);
    check(side * side + (side * side == 0 ? 0 : UINT64_MAX));
  }
  EXPECT_EQ(FixedMath::Sqrt(-4), 0);
}

TEST(FixedMath, RoundTakesHalvesToTheEvenNeighbour) {
  const struct {
    FixedPoint Value;
    int Expected;
  } cases[] = {{0.5_fp, 0},   {1.5_fp, 2},  {2.5_fp, 2},    {-0.5_fp, 0},
               {-1.5_fp, -2}, {2.51_fp, 3}, {-2.49_fp, -2}, {-2.51_fp, -3}};
  for (const auto& c : cases)
    EXPECT_EQ(FixedMath::Round(c.Value), FixedPoint(c.Expected)) << c.Value;
}

TEST(FixedVector2, NormalizeAndAngleKeepTheirFiguresForShortAndLong) {
  std::mt19937_64 random(5);
  for (int i = 0; i < 100'000; ++i) {
    const FixedVector2 a{AnyNumber(random), AnyNumber(random)},
        b{AnyNumber(random), AnyNumber(random)};
    // A zero vector has no direction: the expected values below would divide 0 by 0.
    if (a == FixedVector2{} || b == FixedVector2{}) continue;
    const Exact ax = ToExact(a.X), ay = ToExact(a.Y), bx = ToExact(b.X), by = ToExact(b.Y);
    const FixedVector2 unit = FixedVector2::Normalize(a);
    // Rounding alone may cost half a unit, so 0.51 leaves next to nothing for the root and the
    // division.
    ASSERT_LT(Error(unit.X, ax / std::hypot(ax, ay)), 0.51) << a;
    ASSERT_LT(Error(unit.Y, ay / std::hypot(ax, ay)), 0.51) << a;
    // Cross and dot product give the angle whatever the lengths; without its sign it doesn't
    // matter which vector comes first.
    const Exact angle = std::fabs(std::atan2(ax * by - ay * bx, ax * bx + ay * by));
    ASSERT_LT(Error(FixedVector2::Angle(a, b), angle * 180 / std::acos(Exact{-1})), 1.5) << a << b;
  }
  EXPECT_EQ(FixedVector2::Normalize({}), FixedVector2());
  EXPECT_EQ(FixedVector2::Angle({}, {1, 0}), 0);
  EXPECT_EQ(FixedVector2::Angle({1, 0}, {-3, 0}), 180);
}

// The client multiplies a pose by a turn of its own, and takes the two apart again by their
// degrees.
TEST(FixedQuaternion, DegreesComeBackAlsoFromBehindAnotherTurn) {
  // The Hamilton product, listed as X, Y, Z, W. Each FixedPoint product in it is rounded down,
  // hence the wider limit for the second check below.
  const auto product = [](const FixedQuaternion& a, const FixedQuaternion& b) {
    return FixedQuaternion{a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
                           a.W * b.Y - a.X * b.Z + a.Y * b.W + a.Z * b.X,
                           a.W * b.Z + a.X * b.Y - a.Y * b.X + a.Z * b.W,
                           a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z};
  };
  // Its length is exactly 1 and it tips the other axes too. Multiplying by a forward turn from the
  // left turns the pair (W, Z) by half the degrees, so the difference of the two readings is the
  // turn again.
  const FixedQuaternion other{0.5_fp, -0.5_fp, -0.5_fp, 0.5_fp};
  for (int degrees = -360; degrees <= 360; degrees += 5) {
    const FixedQuaternion turn = FixedQuaternion::FromDegrees(FixedPoint(degrees));
    // The distance to the nearest whole turn: -360 comes back as 0 and -180 as 180, and both count
    // as right.
    const auto wrapped = [](Exact angle) { return std::fabs(std::remainder(angle, Exact{360})); };
    EXPECT_LT(wrapped(ToExact(turn.ToDegrees()) - degrees), 0.002) << degrees;
    EXPECT_LT(wrapped(ToExact(product(turn, other).ToDegrees() - other.ToDegrees()) - degrees),
              0.01);
  }
  for (const int degrees : {-90, 0, 90, 180})
    EXPECT_EQ(FixedQuaternion::FromDegrees(FixedPoint(degrees)).ToDegrees(), FixedPoint(degrees));
  // Both ends of the range are the same turn, and it is read as 180.
  EXPECT_EQ(FixedQuaternion::FromDegrees(-180).ToDegrees(), 180);
}

// Two devices in one match may run different builds, and old recordings must play as they did: when
// this number changes, every match does.
TEST(FixedMath, ResultsAreTheSameInEveryBuild) {
  std::mt19937_64 random(6);
  uint64_t sum = 0;
  // The multiplier is odd, so no step loses a difference: one changed value always changes the
  // sum. The order of the values counts as well.
  const auto add = [&](FixedPoint value) {
    sum = (sum ^ static_cast<uint64_t>(value.Raw)) * 1'099'511'628'211;
  };
  for (int i = 0; i < 100'000; ++i) {
    // Braces evaluate from left to right, so the generator's numbers land in the same members with
    // every compiler.
    const FixedVector2 a{AnyNumber(random), AnyNumber(random)},
        b{AnyNumber(random), AnyNumber(random)};
    for (const FixedPoint value :
         {a.X * b.X, FixedMath::Sin(a.X), FixedMath::Cos(a.X), FixedMath::Sqrt(a.Y),
          FixedMath::Atan2(a.Y, a.X), FixedVector2::Normalize(a).X, FixedVector2::Angle(a, b),
          FixedQuaternion::FromDegrees(a.X).Z})
      add(value);
  }
  // The sum also hangs on the seed, the order of the draws and the list above, so touching any of
  // these moves it without a change in the mathematics.
  EXPECT_EQ(sum, 15146871857504783274u);
}

}  // namespace
}  // namespace lockstep
