// Casts and steps on a full board. The label names the goal.
#include <benchmark/benchmark.h>

#include "lockstep/physics/queries.h"
#include "lockstep/physics/test_world.h"

namespace lockstep {
namespace {

// 105 bubbles above the launcher at (0, -2), within four walls.
struct Board : TestWorld {
  Board() {
    Map.StaticColliders = {{{0, 11}, {13, 1}, 6, {}},
                           {{0, -5}, {13, 1}, 6, {}},
                           {{-6, 3}, {1, 17}, 6, {}},
                           {{6, 3}, {1, 17}, 6, {}}};
    Settings.Layers = {{0, "Board", {}},
                       {6, "Walls", {}},
                       {1, "Flying", {"Board", "Walls"}},
                       {2, "Falling", {"Walls"}}};
    Settings.OnRead();
    for (int row = 0; row < 10; ++row)
      for (int column = 0; column < 11 - row % 2; ++column)
        Add({FixedPoint(column - 5) + FixedPoint(row % 2) / 2, 10 - 0.866_fp * row}, Collider(0));
  }
  static BodyCollider2D Collider(int layer) {
    BodyCollider2D collider;
    collider.Layer = layer;
    collider.Restitution = 1;
    return collider;
  }
};

void FirstHit(benchmark::State& state) {
  const Board board;
  std::vector<FixedVector2> ways;  // the whole fan of shots
  for (int i = 0; i < 64; ++i)
    ways.push_back(FixedVector2::FromAngle(0.5_fp + FixedPoint(i) / 64 * 2.14_fp) * 25);
  const auto circle = CollisionShape2D::CreateCircle(0.375_fp);
  size_t i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(
        PhysicsQueries2D::FirstHit(*board.Frame, {0, -2}, circle, ways[i++ % ways.size()], 65));
  state.SetLabel("goal: 350 ns");
}

void ShapeCastAndSort(benchmark::State& state) {
  const Board board;
  const auto circle = CollisionShape2D::CreateCircle(0.375_fp);
  for (auto _ : state)
    PhysicsQueries2D::ShapeCast(*board.Frame, {0, -2}, 0, circle, {5, 24}, 65).Sort();
}

// So many bodies on the layer: 1 flies between the bubbles, 2 falls past them.
void Step(benchmark::State& state) {
  Board board;
  for (int64_t i = 0; i < state.range(1); ++i) {
    PhysicalBody2D body;
    body.GravityScale = 0;
    body.Velocity = {FixedPoint(i % 7 - 3), FixedPoint(i % 5 - 7)};
    board.Add({FixedPoint(i % 9 - 4), FixedPoint(i % 3 - 3)},
              Board::Collider(static_cast<int>(state.range(0))), body);
  }
  for (auto _ : state) board.Run();
}

BENCHMARK(FirstHit);
BENCHMARK(ShapeCastAndSort);
BENCHMARK(Step)
    ->ArgNames({"layer", "bodies"})
    ->Args({1, 0})
    ->Args({1, 1})
    ->Args({1, 4})
    ->Args({2, 40});

}  // namespace
}  // namespace lockstep

BENCHMARK_MAIN();
