// What a match costs. The label names the goal.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "simulation/play/whole_match.h"
#include "simulation/schema/bubble_shooter.h"

namespace simulation {
namespace {

const auto& Assets() {
  static const auto assets = LoadMatchAssets("assets/match");
  return assets;
}

MatchSetup SetupOf(int seed) {
  std::array<SeatSetup, 2> seats;
  seats[0].Booster = static_cast<BoosterType>(seed % 7);
  seats[1].Booster = static_cast<BoosterType>(seed / 7 % 7);
  return SetUpMatch(*Assets(), "battle", seed, seats);
}

// The mean tick of whole battle matches between two restless people, copying the frame each time as
// prediction does.
void Tick(benchmark::State& state) {
  int seed = 0;
  auto match = std::make_unique<WholeMatch>(Assets(), SetupOf(seed));
  const auto copy = BubbleShooter::Instance().CreateFrame(match->CurrentFrame().Context());
  for (auto _ : state) {
    if (match->IsOver()) {
      state.PauseTiming();
      match = std::make_unique<WholeMatch>(Assets(), SetupOf(++seed));
      state.ResumeTiming();
    }
    match->Step();
    copy->CopyFrom(match->CurrentFrame());
  }
  state.SetLabel("goal: 10 us");
}

// The start of a turn, with its search for colours that are of use.
void TurnStart(benchmark::State& state) {
  int seed = 100;
  auto match = std::make_unique<WholeMatch>(Assets(), SetupOf(seed));
  for (auto _ : state) {
    for (bool isTurnStart = false; !isTurnStart;) {
      if (match->IsOver()) match = std::make_unique<WholeMatch>(Assets(), SetupOf(++seed));
      const auto start = std::chrono::steady_clock::now();
      match->Step();
      const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
      const auto& events = match->Events();
      isTurnStart = std::any_of(events.begin(), events.end(),
                                [](const auto& event) { return event.Id == EventTurnStarted::Id; });
      if (isTurnStart) state.SetIterationTime(time.count());
    }
  }
  state.SetLabel("goal: 150 us");
}

BENCHMARK(Tick);
BENCHMARK(TurnStart)->UseManualTime()->Iterations(300);

}  // namespace
}  // namespace simulation

BENCHMARK_MAIN();
