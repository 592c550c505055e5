// Who wins between equal bots, in percent, by who begins and by the booster: what a change of the data in
// assets/match does to a mode. The label names the goals. For a table that means something, give more
// matches: --benchmark_min_time=30
#include <benchmark/benchmark.h>

#include <algorithm>
#include <atomic>
#include <mutex>
#include <thread>

#include "simulation/play/whole_match.h"

namespace simulation {
namespace {

// Those that bots fire.
constexpr BoosterType Boosters[] = {BoosterType::Exploder, BoosterType::BubblesChanger,
                                    BoosterType::Piercer, BoosterType::BouncingBooster,
                                    BoosterType::DadorovArarezez};
constexpr size_t Kinds = std::size(Boosters);

// Counts yes-or-no outcomes. An empty share gives 0 percent instead of dividing by zero, so a
// counter of 0 can also mean that nothing was counted.
struct Share {
  int Hits = 0, All = 0;
  void Add(bool isHit) {
    Hits += isHit;
    ++All;
  }
  double Percent() const { return All == 0 ? 0 : 100.0 * Hits / All; }
};

// One of these is shared by all threads of a Mode run, and adds up over its rounds. The shares
// have different totals: draws count in Matches, Seconds and Unfired, but not in Starter or
// Booster.
struct Balance {
  Share Starter;         // of those that somebody wins
  Share Booster[Kinds];  // against the others
  Share Unfired;         // players, those of VizodO apart
  double Seconds = 0;
  int Matches = 0;
};

struct Played {
  // The seat, 0 or 1. It stays -1 after a draw.
  int Winner = -1;
  int Starter = 0;
  bool HasFired[2] = {};
  int Ticks = 0;
};

Played Play(const std::string& mode, int seed, const size_t (&boosters)[2]) {
  // Loaded once, by whichever thread comes first, while the others wait: C++ guarantees that for a
  // static in a function. Later matches share the same assets.
  static const auto assets = LoadMatchAssets("assets/match");
  std::array<SeatSetup, 2> seats;
  for (size_t seat = 0; seat < 2; ++seat)
    seats[seat] = {.Name = "", .Booster = Boosters[boosters[seat]], .Bot = "middling"};
  WholeMatch match(assets, SetUpMatch(*assets, mode, seed, seats));
  Played played;
  // The charge of each seat after the tick before, to notice when it falls.
  int charge[2] = {};
  while (!match.IsOver()) {
    match.Step();
    const Globals& globals = match.CurrentFrame().Global();
    for (int seat = 0; seat < 2; ++seat) {
      const int now = globals.Players[seat].BoosterCharge;
      // The exchange stores the new charge and returns the old one. A fall is taken as a shot:
      // from 3 to 0 counts, from 2 to 3 or no change doesn't. It has to be looked at after every
      // tick, as the last frame alone doesn't tell.
      if (now < std::exchange(charge[seat], now)) played.HasFired[seat] = true;
    }
  }
  const Globals& globals = match.CurrentFrame().Global();
  const GameResolutionState& result = globals.GameResolutionState;
  if (!result.Draw && result.Winner) played.Winner = result.Winner.Seat();
  played.Starter = globals.StartingPlayer.Seat();
  played.Ticks = match.CurrentFrame().Number();
  return played;
}

void Mode(benchmark::State& state, const char* mode) {
  // With 5 boosters there are 25 ordered pairs, so 100 matches play each pair four times. Another
  // number that is no multiple of 25 would favour some pairs.
  constexpr int matches = 100;  // each pair four times
  Balance balance;
  std::mutex guard;
  int first = 0;
  for (auto _ : state) {
    std::atomic<int> next = 0;
    std::vector<std::jthread> threads;
    for (unsigned core = 0; core < std::max(1u, std::thread::hardware_concurrency()); ++core)
      threads.emplace_back([&, first] {
        // The threads draw numbers from one counter, so no match is played twice, and a thread
        // with short matches simply plays more. Each stops at the first number from 100 up.
        for (int i = next++; i < matches; i = next++) {
          // The remainder picks the booster of seat 0, the quotient that of seat 1. For i = 7
          // these are 7 % 5 = 2, Piercer, and 7 / 5 % 5 = 1, BubblesChanger.
          const size_t boosters[2] = {static_cast<size_t>(i) % Kinds,
                                      static_cast<size_t>(i) / Kinds % Kinds};
          const Played played = Play(mode, first + i, boosters);
          // Taken only after the match is played, so that matches run side by side and just the
          // adding up waits.
          const std::lock_guard lock(guard);
          ++balance.Matches;
          // At 60 ticks a second: 7,200 ticks are 120 seconds.
          balance.Seconds += played.Ticks / 60.0;
          for (size_t seat = 0; seat < 2; ++seat)
            if (Boosters[boosters[seat]] != BoosterType::BubblesChanger)
              balance.Unfired.Add(!played.HasFired[seat]);
          if (played.Winner < 0) continue;
          balance.Starter.Add(played.Winner == played.Starter);
          // Equal boosters would add one win and one loss to the same share, and so pull it
          // towards 50.
          if (boosters[0] == boosters[1]) continue;
          for (size_t seat = 0; seat < 2; ++seat)
            balance.Booster[boosters[seat]].Add(played.Winner == static_cast<int>(seat));
        }
      });
    // Destroying a jthread joins it, so all matches of the round are over before the next begins
    // or the counters are read.
    threads.clear();
    // The next round gets new seeds: 0 to 99, then 100 to 199.
    first += matches;
  }
  state.counters["starter"] = balance.Starter.Percent();
  for (size_t kind = 0; kind < Kinds; ++kind)
    state.counters[base::NameOf(Boosters[kind])] = balance.Booster[kind].Percent();
  state.counters["unfired"] = balance.Unfired.Percent();
  state.counters["minutes"] = balance.Seconds / 60 / balance.Matches;
  state.SetLabel("goals: starter 47 to 53, boosters 43 to 57, unfired below 35, about 2 minutes");
}

// The matches run on other threads, whose work the benchmark's default CPU time of the main thread
// would miss. So real time is what counts.
BENCHMARK_CAPTURE(Mode, Score, "score")->Unit(benchmark::kSecond)->UseRealTime();
BENCHMARK_CAPTURE(Mode, Battle, "battle")->Unit(benchmark::kSecond)->UseRealTime();
BENCHMARK_CAPTURE(Mode, Multiplier, "multiplier")->Unit(benchmark::kSecond)->UseRealTime();
BENCHMARK_CAPTURE(Mode, Laser, "laser")->Unit(benchmark::kSecond)->UseRealTime();

}  // namespace
}  // namespace simulation

BENCHMARK_MAIN();
