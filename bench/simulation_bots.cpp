// Matches between bots: how fast they are, and who wins. The label names the goal.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <atomic>
#include <thread>

#include "simulation/play/two_devices.h"
#include "simulation/play/whole_match.h"

namespace simulation {
namespace {

// Loaded at the first call and then kept. Threads of Tournament may make that first call together,
// which a static in a function allows.
const auto& Assets() {
  static const auto assets = LoadMatchAssets("assets/match");
  return assets;
}

// The seed also chooses the boosters, so 25 seeds in a row cover all 25 pairs. Seed 7 gives the
// first seat 7 % 5 = 2, Piercer, and the second 7 / 5 % 5 = 1, BubblesChanger. A seed must not be
// negative, since it becomes an index.
MatchSetup SetupOf(int seed, const std::string& first, const std::string& second) {
  constexpr BoosterType boosters[] = {BoosterType::Exploder, BoosterType::BubblesChanger,
                                      BoosterType::Piercer, BoosterType::BouncingBooster,
                                      BoosterType::DadorovArarezez};
  std::array<SeatSetup, 2> seats;
  seats[0] = {.Name = "", .Booster = boosters[seed % 5], .Bot = first};
  seats[1] = {.Name = "", .Booster = boosters[seed / 5 % 5], .Bot = second};
  return SetUpMatch(*Assets(), "battle", seed, seats);
}

void OneDevice(benchmark::State& state) {
  int64_t ticks = 0;
  int seed = 0;
  for (auto _ : state) {
    WholeMatch match(Assets(), SetupOf(++seed, "middling", "middling"));
    while (!match.IsOver()) match.Step();
    // Matches differ in length, so the time of a round says little by itself. The number of the
    // last frame is added up to give a speed in ticks.
    ticks += match.CurrentFrame().Number();
  }
  // A rate is divided by the measured time when it is reported, so the sum goes in as it is.
  state.counters["ticks"] =
      benchmark::Counter(static_cast<double>(ticks), benchmark::Counter::kIsRate);
  state.SetLabel("goal: 60,000 ticks a second");
}

// Here ticks are counted in the callback, one for each frame it is handed, as there is no single
// match to ask for its last frame.
void TwoDevices30TicksLate(benchmark::State& state) {
  int64_t ticks = 0;
  int seed = 0;
  for (auto _ : state)
    PlayOnTwoDevices(Assets(), SetupOf(++seed, "middling", "middling"), 30, 200'000,
                     [&](const Frame&) { ++ticks; });
  state.counters["ticks"] =
      benchmark::Counter(static_cast<double>(ticks), benchmark::Counter::kIsRate);
  state.SetLabel("goal: 6,000 ticks a second");
}

// Half of the matches with swapped seats. For a table that means something, give more matches:
// --benchmark_min_time=30s
void Tournament(benchmark::State& state, const char* stronger, const char* weaker,
                const char* goal) {
  // Must be even, so that both bots sit in each seat equally often, 32 times.
  constexpr int matches = 64;
  std::atomic<int> wins = 0, played = 0;
  int seed = 0;
  for (auto _ : state) {
    std::atomic<int> next = 0;
    std::vector<std::jthread> threads;
    for (unsigned core = 0; core < std::max(1u, std::thread::hardware_concurrency()); ++core)
      threads.emplace_back([&, seed] {
        for (int i = next++; i < matches; i = next++) {
          // The seat of the stronger bot. For i = 5 it is 1, so the weaker one is passed first and
          // a win of seat 1 counts.
          const int seat = i % 2;
          WholeMatch match(Assets(), seat == 0 ? SetupOf(seed + i, stronger, weaker)
                                               : SetupOf(seed + i, weaker, stronger));
          while (!match.IsOver()) match.Step();
          const auto& result = match.CurrentFrame().Global().GameResolutionState;
          // A draw is no win but still counts as played, so the percentages of two bots needn't
          // add up to 100. Winner is checked before its seat is asked for.
          wins += !result.Draw && result.Winner && result.Winner.Seat() == seat;
          ++played;
        }
      });
    // Joins the threads, so that wins and played are complete before the seeds move on or the
    // result is read.
    threads.clear();
    // The threads hold a copy of the seed, and the next round goes on where this one ended: 0 to
    // 63, then 64 to 127.
    seed += matches;
  }
  // Over all rounds together: 48 wins of 64 are 75. The 100.0 keeps the division from being one of
  // whole numbers.
  state.counters["won"] = 100.0 * wins / played;
  state.SetLabel(std::string("percent; goal: ") + goal);
}

BENCHMARK(OneDevice)->Unit(benchmark::kMillisecond);
BENCHMARK(TwoDevices30TicksLate)->Unit(benchmark::kMillisecond);
// Real time, because the main thread only waits while the others play.
BENCHMARK_CAPTURE(Tournament, StrongEasy, "strong", "easy", "80")
    ->Unit(benchmark::kSecond)
    ->UseRealTime();
BENCHMARK_CAPTURE(Tournament, StrongMiddling, "strong", "middling", "60")
    ->Unit(benchmark::kSecond)
    ->UseRealTime();
BENCHMARK_CAPTURE(Tournament, MiddlingEasy, "middling", "easy", "60")
    ->Unit(benchmark::kSecond)
    ->UseRealTime();

}  // namespace
}  // namespace simulation

BENCHMARK_MAIN();
