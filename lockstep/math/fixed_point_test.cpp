/*
 * Pins the arithmetic of FixedPoint down to the raw unit: which way each operation rounds, where
 * it wraps, what a division by zero answers and logs, and how decimals are read and written.
 * Expected values are raw numbers, so a result that is off by one shows. Random products and
 * quotients are compared with the same sums done in 128 bits.
 */
#include "lockstep/math/fixed_point.h"

#include <gtest/gtest.h>

#include <limits>
#include <random>
#include <vector>

#include "base/log.h"

namespace lockstep {
namespace {

constexpr int64_t least = std::numeric_limits<int64_t>::min();
constexpr FixedPoint Raw(int64_t raw) { return FixedPoint::FromRaw(raw); }

TEST(FixedPoint, RoundsAndWrapsAsRulesCountOnIt) {
  const FixedPoint half = 0.5_fp;
  // For example, -1 / 3 divides -2^32 by 196608, which is -21845.33 and is cut to -21845. 2^24
  // squared multiplies 2^40 by 2^40 raw, and nothing of 2^80 is left in 64 bits.
  const struct {
    const char* What;
    FixedPoint Got;
    int64_t Expected;
  } cases[] = {
      {"a product is rounded down", -half * Raw(1), -1},
      {"a quotient toward zero", -1 / FixedPoint(3), -21845},
      {"also by a whole number", Raw(-3) / 2, -1},
      {"a whole factor isn't cut to 47 bits", Raw(3) * (int64_t{1} << 60), int64_t{3} << 60},
      {"sums wrap", Raw(least) - Raw(1), std::numeric_limits<int64_t>::max()},
      {"products wrap", FixedPoint(1 << 24) * FixedPoint(1 << 24), 0},
      {"the quotient without room doesn't trap", Raw(least) / -1, least},
      {"nor does it for fixed numbers", FixedPoint(int64_t{1} << 31) / Raw(-1), least},
  };
  for (const auto& c : cases) EXPECT_EQ(c.Got.Raw, c.Expected) << c.What;

  EXPECT_EQ((-half).ToInt(), -1);
  EXPECT_EQ((-half).ToNearestInt(), 0);
  EXPECT_EQ((2.5_fp).ToNearestInt(), 3);
}

TEST(FixedPoint, ProductsAndQuotientsAreThoseOfWideArithmetic) {
  std::mt19937_64 random(1);
  for (int i = 0; i < 100'000; ++i) {
    // 40 bits and 22: their products just fit.
    const auto a = static_cast<int64_t>(random()) >> 24, b = static_cast<int64_t>(random()) >> 42;
    // The wide shift rounds down and the wide division below cuts toward zero, just as the two
    // operators do.
    ASSERT_EQ((Raw(a) * Raw(b)).Raw, static_cast<int64_t>(__int128{a} * b >> 16));
    if (b == 0) continue;
    ASSERT_EQ((Raw(a) / Raw(b)).Raw, static_cast<int64_t>((__int128{a} << 16) / b));
  }
}

TEST(FixedPoint, DivisionByZeroIsZeroAndLoggedOnceAPlace) {
  std::vector<std::string> lines;
  // The listener holds lines by reference, so it has to be taken off again before this test ends.
  base::Log::SetListener([&](base::LogKind kind, std::string_view text, std::string_view) {
    if (kind == base::LogKind::Error) lines.emplace_back(text);
  });
  const FixedPoint zero = 0;
  for (int i = 0; i < 3; ++i) {
    // The place is the file and line of the division sign, so the two divisions need lines of
    // their own: six divisions, two places.
    EXPECT_EQ(5 / zero, 0);
    EXPECT_EQ(FixedPoint(5) / zero.ToInt(), 0);
  }
  base::Log::SetListener({});
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_NE(lines[0].find("fixed_point_test.cpp:"), std::string::npos);
}

TEST(FixedPoint, ReadsDecimalsToTheLastPlace) {
  // Digits beyond the last raw unit are cut, not rounded: 0.01 is 655.36 units and becomes 655. An
  // empty result means that the text is refused.
  const struct {
    const char* Text;
    std::optional<int64_t> Raw;
  } cases[] = {
      {"0.01", 655},
      {"-0.01", -655},
      {"0.9999999999999999999999", 65535},
      {"0.0000152587890625", 1},  // exactly 1/65536
      {"0.0000152587890624999999", 0},
      {"12.5e-1", 81920},
      {"0.00125E+3", 81920},
      {"-140737488355328", least},
      {"140737488355328", std::nullopt},
      {"1e400", std::nullopt},
      {"0e999999999999", 0},
      {"", std::nullopt},
      {"-", std::nullopt},
      {".", std::nullopt},
      {"1.2.3", std::nullopt},
      {"1e", std::nullopt},
      {"0x10", std::nullopt},
  };
  for (const auto& c : cases) EXPECT_EQ(ParseDecimal(c.Text), c.Raw) << c.Text;
}

TEST(FixedPoint, TextIsShortAndReadsBackAsTheSameNumber) {
  EXPECT_EQ(ToString(Raw(655)), "0.01");
  EXPECT_EQ(ToString(-2.5_fp), "-2.5");
  EXPECT_EQ(ToString(87), "87");
  // One whole is 65536 units, so this runs through every fraction on both sides of zero.
  for (int64_t raw = -70'000; raw <= 70'000; ++raw) ASSERT_EQ(ParseDecimal(DecimalText(raw)), raw);
  for (const int64_t raw : {least, least + 1, -(least + 1)})
    EXPECT_EQ(ParseDecimal(DecimalText(raw)), raw);
}

}  // namespace
}  // namespace lockstep
