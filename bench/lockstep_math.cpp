// What the rules and the physics call thousands of times a tick.
#include <benchmark/benchmark.h>

#include <array>

#include "lockstep/data/bit_buffer.h"
#include "lockstep/math/fixed_curve.h"
#include "lockstep/math/fixed_random.h"
#include "lockstep/math/fixed_vector.h"

namespace lockstep {
namespace {

// Calls the function with points of a board, one after the other.
template <class Function>
void OverPoints(benchmark::State& state, Function function) {
  std::array<FixedVector2, 1024> points;
  FrameRandom random(1);
  for (FixedVector2& point : points) point = {random.NextFixed(-10, 10), random.NextFixed(-10, 10)};
  size_t i = 0;
  for (auto _ : state) benchmark::DoNotOptimize(function(points[i++ % points.size()]));
}

void Quotient(benchmark::State& state) {
  OverPoints(state, [](FixedVector2 v) { return v.X / v.Y; });
}
void Root(benchmark::State& state) {
  OverPoints(state, [](FixedVector2 v) { return v.Magnitude(); });
}
void Normalize(benchmark::State& state) { OverPoints(state, FixedVector2::Normalize); }
void CosineAndSine(benchmark::State& state) {
  OverPoints(state, [](FixedVector2 v) { return FixedVector2::FromAngle(v.X); });
}
void ArcTangent(benchmark::State& state) {
  OverPoints(state, [](FixedVector2 v) { return FixedMath::Atan2(v.Y, v.X); });
}
void SmoothCurve(benchmark::State& state) {
  const FixedCurve curve{{{-10, 0, {}, 0}, {0, 1, 0, 0}, {10, 0, 0, {}}}};
  OverPoints(state, [&](FixedVector2 v) { return curve.Evaluate(v.X); });
}
void RandomOfACell(benchmark::State& state) {
  int32_t seed = 0;
  for (auto _ : state) benchmark::DoNotOptimize(FrameRandom(++seed).NextInt(0, 6));
}
void WriteAndReadAnInput(benchmark::State& state) {
  std::array<uint32_t, 11> input{3, 1, 4, 1, 5, 9, 2, 6, 5, 3, 5};  // 44 bytes
  for (auto _ : state) {
    BitBuffer out = BitBuffer::Writer(64);
    out.Serialize(input);
    BitBuffer::Reader(out.Bytes()).Serialize(input);
  }
}

BENCHMARK(Quotient);
BENCHMARK(Root);
BENCHMARK(Normalize);
BENCHMARK(CosineAndSine);
BENCHMARK(ArcTangent);
BENCHMARK(SmoothCurve);
BENCHMARK(RandomOfACell);
BENCHMARK(WriteAndReadAnInput);

}  // namespace
}  // namespace lockstep

BENCHMARK_MAIN();
