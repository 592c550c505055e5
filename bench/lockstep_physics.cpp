// Casts and steps on a full board of about a hundred bubbles.
#include <benchmark/benchmark.h>

#include "lockstep/data/sim_map.h"
#include "lockstep/data/sim_settings.h"
#include "lockstep/game.h"
#include "lockstep/physics/components.h"
#include "lockstep/physics/queries.h"
#include "lockstep/systems/framework_systems.h"

namespace lockstep {
namespace {

struct Board {
  Board() {
    map.StaticColliders = {{{0, 11}, {12, 1}, 6, {}},
                           {{0, -5}, {12, 1}, 6, {}},
                           {{-6, 3}, {1, 18}, 6, {}},
                           {{6, 3}, {1, 18}, 6, {}}};
    context.Components = &components;
    context.GameStateSize = 8;
    context.Config = std::make_shared<RuntimeConfigBase>();
    context.Systems = std::make_unique<SystemList>(FrameworkSystems());
    context.DeltaTime = FixedPoint(1) / 60;
    context.Map = &map;
    context.Settings = &settings;
    frame = std::make_unique<FrameCore>(context);
    for (int row = 0; row < 10; ++row)
      for (int column = 0; column < 11 - row % 2; ++column)
        AddCircle({FixedPoint(column - 5) + FixedPoint(row % 2) / 2, 10 - 0.866_fp * row}, 0);
  }

  EntityHandle AddCircle(FixedVector2 position, int layer) {
    const EntityHandle entity = frame->Create();
    frame->Add(entity, Pose2D{.Position = position, .Rotation = 0});
    BodyCollider2D collider;
    collider.Layer = layer;
    frame->Add(entity, collider);
    return entity;
  }

  ComponentTypes components = FrameworkComponents();
  MatchContext context;
  SimMap map;
  SimSettings settings;
  std::unique_ptr<FrameCore> frame;
};

// Shots over the whole fan, from the launcher below the board.
void FirstHit(benchmark::State& state) {
  const Board board;
  const auto circle = CollisionShape2D::CreateCircle(0.375_fp);
  std::vector<FixedVector2> ways;
  for (int i = 0; i < 64; ++i)
    ways.push_back(FixedVector2::FromAngle(0.5_fp + FixedPoint(i) / 64 * 2.14_fp) * 25);
  size_t i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(
        PhysicsQueries2D::FirstHit(*board.frame, {0, -2}, circle, ways[i++ % 64], 65));
}
BENCHMARK(FirstHit);
void OnlyWalls(benchmark::State& state) {
  const Board board;
  const auto circle = CollisionShape2D::CreateCircle(0.375_fp);
  std::vector<FixedVector2> ways;
  for (int i = 0; i < 64; ++i)
    ways.push_back(FixedVector2::FromAngle(0.5_fp + FixedPoint(i) / 64 * 2.14_fp) * 25);
  size_t i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(
        PhysicsQueries2D::FirstHit(*board.frame, {0, -2}, circle, ways[i++ % 64], 65,1));
}
BENCHMARK(OnlyWalls);
void OnlyBubbles(benchmark::State& state) {
  const Board board;
  const auto circle = CollisionShape2D::CreateCircle(0.375_fp);
  std::vector<FixedVector2> ways;
  for (int i = 0; i < 64; ++i)
    ways.push_back(FixedVector2::FromAngle(0.5_fp + FixedPoint(i) / 64 * 2.14_fp) * 25);
  size_t i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(
        PhysicsQueries2D::FirstHit(*board.frame, {0, -2}, circle, ways[i++ % 64], 65,14));
}
BENCHMARK(OnlyBubbles);
void JustScan(benchmark::State& state) {
  const Board board;
  for (auto _ : state) {
    int64_t sum=0;
    board.frame->Scan<BodyCollider2D,Pose2D>([&](EntityHandle, const BodyCollider2D& c, const Pose2D& p){ sum+=c.Radius.Raw+p.Position.X.Raw;});
    benchmark::DoNotOptimize(sum);
  }
}
BENCHMARK(JustScan);

}  // namespace
}  // namespace lockstep

BENCHMARK_MAIN();
