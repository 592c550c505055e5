/*
 * Pins what the simulation relies on in FrameRandom: one step of the state for each call, results
 * within their bounds, first numbers that don't betray a neighbouring seed, and a fixed sequence
 * for a given seed. All seeds are constants, so the statistical limits either hold in every run or
 * fail in every run.
 */
#include "lockstep/math/fixed_random.h"

#include <gtest/gtest.h>

#include <array>
#include <limits>
#include <optional>

namespace lockstep {
namespace {

constexpr int32_t lowest = std::numeric_limits<int32_t>::min();
constexpr int32_t highest = std::numeric_limits<int32_t>::max();

// How unlike an even spread: for 64 boxes about 63, above 120 once in 50,000 times.
double ChiSquare(const std::array<int, 64>& boxes) {
  // Each box should hold a 64th of the total, which must not be zero. With 1000 expected, a box of
  // 1030 adds 0.9.
  double total = 0, sum = 0;
  for (const int count : boxes) total += count;
  for (const int count : boxes) sum += (count - total / 64) * (count - total / 64) / (total / 64);
  return sum;
}

TEST(FrameRandom, EveryCallTakesOneStepWhateverItsBounds) {
  const struct {
    const char* Call;
    FixedPoint (*Draw)(FrameRandom&);
    // Empty where the result is free; such a row is compared with itself below and checks the step
    // alone.
    std::optional<int> Expected;
  } cases[] = {
      {"Next", [](FrameRandom& r) { return r.Next(); }, {}},
      {"equal bounds", [](FrameRandom& r) { return r.NextFixed(3, 3); }, 3},
      {"turned bounds", [](FrameRandom& r) { return r.NextFixed(3, -3); }, 3},
      {"equal whole bounds", [](FrameRandom& r) { return FixedPoint(r.NextInt(0, 0)); }, 0},
      {"turned whole bounds", [](FrameRandom& r) { return FixedPoint(r.NextInt(7, 2)); }, 7},
      {"one number", [](FrameRandom& r) { return FixedPoint(r.NextInclusive(4, 4)); }, 4},
      {"all", [](FrameRandom& r) { return FixedPoint(r.NextInclusive(lowest, highest)); }, {}},
  };
  for (const auto& c : cases) {
    FrameRandom random(5);
    const uint64_t before = random.State;
    const FixedPoint drawn = c.Draw(random);
    // A step adds Increment once, so a call that skips its step or takes two is caught here.
    EXPECT_EQ(random.State, before + random.Increment) << c.Call;
    EXPECT_EQ(drawn, c.Expected ? FixedPoint(*c.Expected) : drawn) << c.Call;
  }
}

TEST(FrameRandom, KeepsToItsBoundsAndReachesThem) {
  FrameRandom random(9);
  std::array<int, 7> seen{};
  bool negative = false, positive = false;
  for (int i = 0; i < 10'000; ++i) {
    // Boxes 0 to 2 take -2, -1 and 0 from this call, and boxes 3 to 6 take -1 to 2 from the next.
    // About 3333 and 2500 hits are due in each, well above the 2000 asked for below.
    ++seen.at(static_cast<size_t>(random.NextInt(-2, 1) + 2));
    ++seen.at(static_cast<size_t>(random.NextInclusive(-1, 2) + 4));
    const FixedPoint share = random.Next(), angle = random.NextFixed(-0.5_fp, 0.25_fp);
    ASSERT_TRUE(share >= 0 && share < 1);
    ASSERT_TRUE(angle >= -0.5_fp && angle < 0.25_fp);
    (random.NextInclusive(lowest, highest) < 0 ? negative : positive) = true;
  }
  for (const int count : seen) EXPECT_GT(count, 2000);
  EXPECT_TRUE(negative && positive);
}

// Rules make one for each cell of the board, and look only at its first number.
TEST(FrameRandom, FirstNumbersOfNeighbouringSeedsAreUnrelated) {
  for (const int32_t distance : {1, 2, 20, 256, 65536}) {
    std::array<int, 64> pairs{}, triples{};
    for (int32_t i = 0; i < 64'000; ++i) {
      // Seeds run from -32000 to 31999, so negative ones and the change of sign are covered.
      const int32_t seed = i - 32'000;
      const auto first = [&](int32_t step, int32_t count) {
        return static_cast<size_t>(FrameRandom(seed + step * distance).NextInt(0, count));
      };
      // Two first numbers of 0 to 7 name one of 64 boxes: 3 and 5 fall into box 29. With 64,000
      // seeds, 1000 are due in each.
      ++pairs[first(0, 8) * 8 + first(1, 8)];
      ++triples[first(0, 4) * 16 + first(1, 4) * 4 + first(2, 4)];
    }
    EXPECT_LT(ChiSquare(pairs), 120) << distance;
    EXPECT_LT(ChiSquare(triples), 120) << distance;
  }
}

// The seed of a match is sent between devices and kept in recordings: it must mean the same for
// ever.
TEST(FrameRandom, ASeedMeansTheSameInEveryBuild) {
  // The three draws share one generator, so a later figure also depends on the steps taken before
  // it.
  FrameRandom random(-12345);
  EXPECT_EQ(random.NextInt(0, 1'000'000), 856706);
  EXPECT_EQ(random.NextInt(0, 1'000'000), 925794);
  EXPECT_EQ(random.Next().Raw, 47350);
}

}  // namespace
}  // namespace lockstep
