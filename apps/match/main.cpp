/*
 * Plays whole matches from the command line and reports how they ended. Run reads the options,
 * loads the assets once and either tells a single match live or hands many to PlayAll, whose
 * worker threads call Play for one seed after another. Play runs one match, on one simulated
 * device or on two that hear from each other late, and turns what goes wrong into the text of its
 * Result. The results come back to the main thread in seed order, where they are printed as JSON
 * or counted into a running summary.
 */
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <iostream>
#include <mutex>
#include <thread>

#include "apps/match/options.h"
#include "apps/match/story.h"
#include "base/log.h"
#include "lockstep/frame/dump.h"
#include "simulation/play/leak_watch.h"
#include "simulation/play/match_version.h"
#include "simulation/play/two_devices.h"
#include "simulation/play/whole_match.h"
#include "simulation/rules/debug_log.h"

using namespace match;
using simulation::Frame;

namespace {

constexpr int32_t MostTicks = 200'000;  // a match without an end by then hangs

// What is left of a match once its frames are gone. If Error isn't empty, the other fields may
// still hold their defaults, as Finish runs only on an ended match.
struct Result {
  int32_t Seed = 0;
  int32_t Ticks = 0;
  // The seat, 0 or 1. It stays -1 for a draw, and when no one won.
  int Winner = -1;
  std::array<int32_t, 2> Scores{};
  uint64_t Checksum = 0;
  uint64_t MatchVersion = 0;
  int64_t TicksPerSecond = 0;
  // Stays 0 when one device has both seats, since nothing is predicted there.
  int32_t Rollbacks = 0;
  std::string Error;
};

using Assets = std::shared_ptr<const lockstep::AssetDirectory>;

void Finish(const Frame& f, Result& result) {
  const auto& resolution = f.Global().GameResolutionState;
  result.Ticks = f.Number();
  result.Scores = {resolution.Scores[0], resolution.Scores[1]};
  if (!resolution.Draw && resolution.Winner) result.Winner = resolution.Winner.Seat();
  result.Checksum = lockstep::ChecksumOf(f);
}

// For finding out why a match hangs.
std::string WhatItWaitsFor(const Frame& f) {
  const auto& g = f.Global();
  const auto& timed = g.TimedComponentSystemCounters;
  const auto* sequences = f.TrySingleton<simulation::RunnableSystemState>();
  std::string text =
      "next " + base::NameOf(g.NextAction) + " in " + std::to_string(g.NextActionTicks);
  // Leaves out what is zero, so that the text names only what can still hold up the match, as in
  // ", 2 dying, 1 flying".
  const auto add = [&](const char* what, int count) {
    if (count != 0) text += ", " + std::to_string(count) + " " + what;
  };
  add("matched", timed.Matched);
  add("infected", timed.Infected);
  add("dying", timed.Dead);
  add("delays", timed.Delays);
  add("triggers", g.DelayedTriggerCount);
  add("flying", g.DynamicBubbleCount);
  add("live", g.LiveBubbles);
  add("heating steps", sequences ? sequences->ActiveBoardHeatingStepsCount : 0);
  return text;
}

// Plays one seed to its end. A std::exception thrown during the match ends up in Error, as one
// that left a worker thread of PlayAll would end the whole program. Only a single match is told;
// from several threads the stories would run into each other.
Result Play(const Assets& assets, const Options& options, int32_t seed, bool isTold) {
  Result result{.Seed = seed, .MatchVersion = simulation::MatchVersion(*assets)};
  simulation::DebugLog::Line(
      [&] { return "match " + options.Objective + ", seed " + std::to_string(seed); });
  try {
    const auto seats = SeatsOf(options, seed);
    const auto setup = simulation::SetUpMatch(*assets, options.Objective, seed, seats);
    Story story({seats[0].Name, seats[1].Name}, isatty(STDOUT_FILENO));
    simulation::LeakWatch leaks;
    bool isOver = false;
    // Both ways of playing pass their verified frames through here, so the end, the leak watch and
    // the limit on ticks work the same for them. The end is checked before the limit: a match that
    // ends exactly at tick 200000 still counts as finished.
    const auto onVerified = [&](const Frame& f) {
      leaks.Look(f);
      if (isTold) std::cout << story.Tell(f) << std::flush;
      isOver = f.Global().GameState == simulation::GameState::Ended;
      if (isOver) Finish(f, result);
      if (!isOver && f.Number() >= MostTicks)
        throw base::Error("no end after " + std::to_string(MostTicks) +
                          " ticks: " + WhatItWaitsFor(f));
    };

    const auto start = std::chrono::steady_clock::now();
    if (options.Late) {
      result.Rollbacks =
          simulation::PlayOnTwoDevices(assets, setup, *options.Late, MostTicks, onVerified)
              .Rollbacks;
      // With a delay, some guess about the other device should have been wrong. A match without a
      // rollback would have tested nothing of what the option is for, so it counts as failed. A
      // delay of 0 is exempt.
      if (*options.Late > 0 && result.Rollbacks == 0)
        throw base::Error("nothing was ever taken back");
    } else {
      simulation::WholeMatch match(assets, setup);
      while (!isOver && match.CurrentFrame().Number() < MostTicks) {
        match.Step();
        onVerified(match.CurrentFrame());
      }
    }
    const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
    // The lower bound keeps a time of zero from dividing by zero.
    result.TicksPerSecond = static_cast<int64_t>(result.Ticks / std::max(time.count(), 1e-9));
  } catch (const std::exception& error) {
    result.Error = error.what();
  }
  return result;
}

// The two 64 bit values are written as strings of 16 hex digits, because many JSON readers keep
// numbers as doubles, which are exact only up to 2^53.
void PrintJson(const Options& options, const Result& r) {
  std::printf(
      "{\"seed\": %d, \"objective\": \"%s\", \"ticks\": %d, \"winner\": %d, \"scores\": [%d, %d], "
      "\"checksum\": \"%016llx\", \"matchVersion\": \"%016llx\", \"ticksPerSecond\": %lld, "
      "\"rollbacks\": %d}\n",
      r.Seed, options.Objective.c_str(), r.Ticks, r.Winner, r.Scores[0], r.Scores[1],
      static_cast<unsigned long long>(r.Checksum), static_cast<unsigned long long>(r.MatchVersion),
      static_cast<long long>(r.TicksPerSecond), r.Rollbacks);
}

// Plays on all cores, and takes the results in the order of their seeds. With the debug log it
// plays one after the other, so that each match stands in it in one piece.
template <class Take>
void PlayAll(const Assets& assets, const Options& options, Take&& take) {
  // Has its full size from the start, so that no slot moves while threads fill it. An empty slot
  // means that this match isn't finished yet.
  std::vector<std::optional<Result>> results(static_cast<size_t>(options.Matches));
  std::atomic<int32_t> next = 0;
  std::mutex mutex;
  std::condition_variable isPlayed;
  // Declared after all that the threads use, so it is destroyed first and joins them while the
  // mutex and the results still exist.
  std::vector<std::jthread> threads;
  const unsigned cores = options.IsDebug ? 1 : std::max(1u, std::thread::hardware_concurrency());
  for (unsigned i = 0; i < std::min(cores, static_cast<unsigned>(options.Matches)); ++i)
    threads.emplace_back([&] {
      for (int32_t match = next++; match < options.Matches; match = next++) {
        // Added in 64 bits, as the sum may not fit: seed 2147483647 is followed by -2147483648.
        const auto seed = static_cast<int32_t>(int64_t{options.Seed} + match);  // begins anew
        Result result = Play(assets, options, seed, false);
        const std::lock_guard lock(mutex);
        results[static_cast<size_t>(match)] = std::move(result);
        // One is enough, as only the calling thread waits. If a later match finished first, it
        // finds its own slot still empty and sleeps on.
        isPlayed.notify_one();
      }
    });
  for (auto& result : results) {
    std::unique_lock lock(mutex);
    isPlayed.wait(lock, [&] { return result.has_value(); });
    const Result taken = std::move(*result);
    lock.unlock();
    // Runs without the lock, so that slow printing holds up no worker, and only on the calling
    // thread, so that the counters in Run need no lock of their own.
    take(taken);
  }
}

int Run(const std::vector<std::string>& arguments) {
  const Options options = ReadOptions(arguments);
  if (options.IsHelp) {
    std::cout << Help;
    return 0;
  }
  simulation::DebugLog::IsOn = options.IsDebug;
  const Assets assets = simulation::LoadMatchAssets("assets/match");
  int failures = 0;
  const auto tellError = [&](const Result& result) {
    if (result.Error.empty()) return false;
    ++failures;
    // Standard output is buffered and standard error isn't. Without this the error could appear
    // before results that were printed earlier.
    std::fflush(stdout);
    std::cerr << (failures == 1 || options.IsJson ? "" : "\n") << "match " << options.Objective
              << ", seed " << result.Seed << ": " << result.Error << "\n";
    return true;
  };

  if (options.Matches == 1) {
    const Result result = Play(assets, options, options.Seed, !options.IsJson);
    if (!tellError(result) && options.IsJson) PrintJson(options, result);
    return failures > 0;
  }
  int played = 0, wins[2] = {}, draws = 0;
  PlayAll(assets, options, [&](const Result& result) {
    const bool hasFailed = tellError(result);
    if (options.IsJson) {
      if (!hasFailed) PrintJson(options, result);
      return;
    }
    ++played;
    // A failed match counts as played but goes to neither side nor to the draws, so the three
    // numbers can add up to less than the matches played.
    if (!hasFailed) ++(result.Winner < 0 ? draws : wins[result.Winner]);
    // The line stays at the end; only a terminal can overwrite it before.
    if (played < options.Matches && !isatty(STDOUT_FILENO)) return;
    std::printf("\r%d of %d matches: %s wins %d, %s wins %d, %d without a winner", played,
                options.Matches, options.Bots[0].c_str(), wins[0], options.Bots[1].c_str(), wins[1],
                draws);
    std::fflush(stdout);
  });
  if (!options.IsJson) std::printf("\n");
  return failures > 0;
}

}  // namespace

int main(int argc, char** argv) {
  try {
    return Run({argv + 1, argv + argc});
  } catch (const std::exception& error) {
    // Exit code 2 means that the program couldn't do its work, for instance because of an unknown
    // option. 1 means that a match failed, 0 that all went well.
    std::cerr << "match: " << error.what() << "\n";
    return 2;
  }
}
