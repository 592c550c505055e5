// The framework's figures, each beside its goal. They are meant for one core that has nothing else to
// do, at 3.7 GHz.
#include <benchmark/benchmark.h>

#include <cstring>

#include "bench/allocations.h"
#include "lockstep/frame/dump.h"
#include "lockstep/physics/queries.h"
#include "lockstep/session/rollback.h"
#include "lockstep/session/small_game_test_support.h"
#include "lockstep/session/tick.h"

namespace lockstep::small_game {
namespace {

// A full board: 105 balls at rest between four walls, and as many lists as make 200 KB.
struct FullBoard {
  FullBoard() {
    auto config = std::make_shared<Config>();
    config->Balls = 0;
    config->Map = {AssetUid::RuntimeBit};
    auto map = std::make_shared<SimMap>();
    map->Id = config->Map;
    map->StaticColliders = {{{0, 11}, {13, 1}, 6, {}},
                            {{0, -5}, {13, 1}, 6, {}},
                            {{-6, 3}, {1, 17}, 6, {}},
                            {{6, 3}, {1, 17}, 6, {}}};
    Context = CreateMatch({.Game = &SmallGame::Instance(),
                           .Config = config,
                           .Assets = SmallGame::Assets(),
                           .RuntimeAssets = {map}});
    First = CreateFirstFrame(*Context);
    auto& f = static_cast<Frame&>(*First);
    for (int row = 0; row < 10; ++row)
      for (int column = 0; column < 11 - row % 2; ++column) {
        const EntityHandle entity = AddBall(f, static_cast<uint8_t>(column % 8), {}, 0);
        f.Add(entity,
              Pose2D{{FixedPoint(column - 5) + FixedPoint(row % 2) / 2, 10 - 0.866_fp * row}, 0});
        f.Add<BodyCollider2D>(entity);
      }
    while (f.Memory().Used() < 200 * 1024) {
      const EntityHandle entity = f.Create();
      f.Add<Trail>(entity);
      const FrameList<FixedVector2> points = f.AllocateList(f.Get<Trail>(entity).PointsPtr, 1000);
      for (int i = 0; i < 1000; ++i) points.Add({FixedPoint(i), FixedPoint(-i)});
    }
  }
  std::unique_ptr<MatchContext> Context;
  std::unique_ptr<FrameCore> First;
};

void MemcpyOfTheSameBytes(benchmark::State& state) {
  const FullBoard board;
  const std::vector<std::byte> from = board.First->Memory().Image();
  std::vector<std::byte> to(from.size());
  for (auto _ : state) {
    std::memcpy(to.data(), from.data(), from.size());
    benchmark::ClobberMemory();
  }
}
void CopyOfAFrame(benchmark::State& state) {
  FullBoard board;
  const auto copy = board.Context->Game->CreateFrame(*board.Context);
  for (auto _ : state) {
    copy->CopyFrom(*board.First);
    benchmark::ClobberMemory();
  }
  state.SetLabel("goal: 1.5 times the line above");
}
void ChecksumOfAFrame(benchmark::State& state) {
  const FullBoard board;
  for (auto _ : state) benchmark::DoNotOptimize(ChecksumOf(*board.First));
  state.SetLabel("goal: 15 us");
}

BENCHMARK(MemcpyOfTheSameBytes)->Unit(benchmark::kMicrosecond);
BENCHMARK(CopyOfAFrame)->Unit(benchmark::kMicrosecond);
BENCHMARK(ChecksumOfAFrame)->Unit(benchmark::kMicrosecond);

void FirstHitOnAFullBoard(benchmark::State& state) {
  const FullBoard board;
  std::vector<FixedVector2> ways;  // the whole fan of shots
  for (int i = 0; i < 64; ++i)
    ways.push_back(FixedVector2::FromAngle(0.5_fp + FixedPoint(i) / 64 * 2.14_fp) * 25);
  const auto circle = CollisionShape2D::CreateCircle(0.375_fp);
  size_t i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(
        PhysicsQueries2D::FirstHit(*board.First, {0, -2}, circle, ways[i++ % ways.size()], 65));
  state.SetLabel("goal: 350 ns");
}
BENCHMARK(FirstHitOnAFullBoard);

void TheWorkOnAHundredPairs(benchmark::State& state) {
  std::vector<std::pair<Ball, Trail>> pairs(100);
  for (auto _ : state)
    for (auto& [ball, trail] : pairs) {
      ball.Position.X += ball.Velocity.X;
      benchmark::DoNotOptimize(trail.PointsPtr);
    }
}
void AHundredEntitiesWithTwoComponents(benchmark::State& state) {
  auto config = std::make_shared<Config>();
  config->Balls = 100;
  const auto context = CreateMatch(
      {.Game = &SmallGame::Instance(), .Config = config, .Assets = SmallGame::Assets()});
  const auto frame = CreateFirstFrame(*context);
  for (auto _ : state)
    frame->ForEach<Ball, Trail>([](EntityHandle, Ball& ball, Trail& trail) {
      ball.Position.X += ball.Velocity.X;
      benchmark::DoNotOptimize(trail.PointsPtr);
    });
  state.SetLabel("goal: 300 ns above the line above");
}
BENCHMARK(TheWorkOnAHundredPairs);
BENCHMARK(AHundredEntitiesWithTwoComponents);

void RollbackOfSixtyTicks(benchmark::State& state) {
  const auto context = CreateMatch({.Game = &SmallGame::Instance(),
                                    .Config = std::make_shared<Config>(),
                                    .Assets = SmallGame::Assets()});
  Rollback match(CreateFirstFrame(*context), 100);
  TickInput tick;
  for (auto _ : state) {
    state.PauseTiming();
    match.PredictTo(++tick.Tick + 59);
    const Input input{.Steer = static_cast<int8_t>(tick.Tick % 100),
                      .Throw = 0};  // nobody guessed it
    BitBuffer bytes = BitBuffer::Writer(10);
    bytes.Serialize(input);
    tick.Players[0].Input = InputBytes(bytes.Bytes());
    state.ResumeTiming();
    match.Verify(tick);
    match.PredictTo(tick.Tick + 60);
    match.Events.Clear();
  }
  state.SetLabel("goal: 1 ms");
}
BENCHMARK(RollbackOfSixtyTicks)->Unit(benchmark::kMillisecond);

// Systems that have nothing to do: half of them pass over entities that aren't there.
class Idle : public UpdateSystem<Frame> {
  void Update(Frame&) override {}
};
void ATickWithoutWork(benchmark::State& state) {
  const auto context = CreateMatch({.Game = &SmallGame::Instance(),
                                    .Config = std::make_shared<Config>(),
                                    .Assets = SmallGame::Assets()});
  std::vector<std::unique_ptr<SystemCore>> systems = FrameworkSystems();
  while (systems.size() < 20) systems.push_back(std::make_unique<Idle>());
  while (systems.size() < 36) systems.push_back(std::make_unique<FuseSystem>());
  context->Systems = std::make_unique<SystemList>(std::move(systems));
  const auto frame = CreateFirstFrame(*context);
  TickInput tick;
  for (auto _ : state) RunTick(*frame, tick);
  state.SetLabel("goal: 1 us");
}
BENCHMARK(ATickWithoutWork);

void ATickOfAWarmMatch(benchmark::State& state) {
  Device device({.LocalPlayerCount = 2});
  for (int i = 0; i < 20'000; ++i) device.Runner->Step();
  int64_t ticks = 0;
  const size_t before = allocations;
  for (auto _ : state) {
    device.Runner->Step();
    ++ticks;
  }
  state.counters["allocations"] =
      static_cast<double>(allocations - before) / static_cast<double>(ticks);
  state.SetLabel("goal: no allocations");
}
BENCHMARK(ATickOfAWarmMatch);

}  // namespace
}  // namespace lockstep::small_game

BENCHMARK_MAIN();
