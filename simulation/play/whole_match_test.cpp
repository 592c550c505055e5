/*
 * Plays whole matches in every mode and compares their checksums: against a recorded number,
 * against a second run, with ticks run again, and across two devices. The first test spreads its
 * matches over threads, and each match brings back its checksum, the bubble types it saw and its
 * fault as a Played, which the main thread judges once all threads are done. Any change in how a
 * match runs, even one more random draw, can alter the recorded number.
 */
#include "simulation/play/whole_match.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <set>
#include <thread>

#include "lockstep/frame/dump.h"
#include "lockstep/session/lockstep_session.h"
#include "simulation/play/leak_watch.h"
#include "simulation/play/restless_person.h"
#include "simulation/play/two_devices.h"
#include "simulation/schema/commands.h"

namespace simulation {
namespace {

const std::vector<std::string> Modes = {"score", "battle", "multiplier", "laser", "solo"};

// The static is set up once even when several threads arrive together, and all matches then share
// the same constant assets.
std::shared_ptr<const lockstep::AssetDirectory> Assets() {
  static const auto assets = LoadMatchAssets("assets/match");
  return assets;
}

// The seed also picks the boosters, as two digits in base 7: seed 10 gives 10 % 7 = 3 and 10 / 7 %
// 7 = 1. Seeds 0 to 48 therefore cover all 49 pairs once.
MatchSetup SetupOf(const std::string& mode, int seed) {
  std::array<SeatSetup, 2> seats;
  seats[0].Booster = static_cast<BoosterType>(seed % 7);
  seats[1].Booster = static_cast<BoosterType>(seed / 7 % 7);
  return SetUpMatch(*Assets(), mode, seed, seats);
}

struct Played {
  uint64_t Checksum = 0;
  std::set<BubbleType> Built;
  std::string Fault;
};

// People also pass their turn now and then, and in every seventh match one gives up, sometimes at
// equal points.
void SendCommands(WholeMatch& match, int seed) {
  const int32_t tick = match.CurrentFrame().Number();
  if (tick % 997 == 0)
    for (const int seat : {0, 1}) match.Send(seat, PassTurnCommand{});
  // Seeds 0, 8, 16 and so on up to 48 concede, with seats taking turns: seed 8 gives up seat 1 in
  // tick 600, seed 16 seat 0 in tick 1000. A match that ends earlier sees no concession.
  if (seed % 8 == 0 && tick == 200 + 50 * seed) match.Send(seed / 8 % 2, ConcedeCommand{});
}

// Runs on worker threads, where an escaping exception would end the whole process, so errors are
// handed back as text in Fault.
Played PlayToTheEnd(const std::string& mode, int seed) {
  Played played;
  try {
    WholeMatch match(Assets(), SetupOf(mode, seed));
    LeakWatch leaks;
    // The limit turns a match that hangs into a fault instead of a test that never returns.
    while (!match.IsOver() && match.CurrentFrame().Number() < 200'000) {
      SendCommands(match, seed);
      match.Step();
      leaks.Look(match.CurrentFrame());
      match.CurrentFrame().Scan<Bubble>(
          [&](EntityHandle, const Bubble& bubble) { played.Built.insert(bubble.Type); });
      // Some are gone in the tick that makes them, but not without a sound.
      for (const auto& event : match.Events())
        if (event.Id == EventBubbleAction3::Id)
          played.Built.insert(static_cast<const EventBubbleAction3*>(event.Event)->Type);
    }
    if (!match.IsOver()) played.Fault = "has no end";
    played.Checksum = lockstep::ChecksumOf(match.CurrentFrame());
  } catch (const std::exception& error) {
    played.Fault = error.what();
  }
  return played;
}

// Two restless people with every pair of boosters in every mode. Whatever hangs, throws, or leaves
// something behind in the frame shows here first.
TEST(WholeMatch, EndsWhateverPeoplePress) {
  constexpr int Seeds = 49;
  std::vector<Played> results(Modes.size() * Seeds);
  std::atomic<size_t> next = 0;
  {
    // The threads join when this block closes, so the results below are complete before they are
    // read.
    std::vector<std::jthread> threads;
    // hardware_concurrency may return 0 when the number is unknown.
    for (unsigned core = 0; core < std::max(2u, std::thread::hardware_concurrency()); ++core)
      threads.emplace_back([&] {
        // The atomic counter hands out each index once, so no two threads write the same result
        // and no lock is needed. The index runs through the modes first: 7 is mode 7 % 5 = 2 with
        // seed 7 / 5 = 1. The first five results are thus seed 0 of each mode, which the last loop
        // of this test plays again.
        for (size_t i = next++; i < results.size(); i = next++)
          results[i] = PlayToTheEnd(Modes[i % Modes.size()], static_cast<int>(i / Modes.size()));
      });
  }
  std::set<BubbleType> built;
  uint64_t checksums = 0;
  for (size_t i = 0; i < results.size(); ++i) {
    EXPECT_EQ(results[i].Fault, "") << Modes[i % Modes.size()] << ", seed " << i / Modes.size();
    // Merging moves the entries out of the result, so its Built can't be relied on after this.
    built.merge(results[i].Built);
    // The factor makes the order count, so two matches that swap their checksums still change the
    // sum. Overflow wraps around, as it does for unsigned numbers.
    checksums = checksums * 31 + results[i].Checksum;
  }
  EXPECT_EQ(checksums, 10093107284630606404u)
      << "Matches take another course than before. Write this number down here, and raise "
         "RulesVersion (match_version.h) unless only data have changed.";
  for (int type = 0; type < BubbleTypeCount; ++type) {
    const auto bubble = static_cast<BubbleType>(type);
    const bool isNeverBuilt =
        bubble == BubbleType::None || bubble == BubbleType::Shape || bubble == BubbleType::MatchAll;
    // Works in both directions: a type that no match brings fails, and so does one of the three
    // exceptions when it turns up.
    EXPECT_EQ(built.contains(bubble), !isNeverBuilt)
        << base::NameOf(bubble) << ": does a pattern or a rule bring it?";
  }
  // Matches side by side don't touch each other.
  for (size_t i = 0; i < Modes.size(); ++i)
    EXPECT_EQ(PlayToTheEnd(Modes[i], 0).Checksum, results[i].Checksum) << Modes[i];
}

// Every tick is taken back and run again: what isn't frame state, or depends on chance or addresses,
// comes out differently.
TEST(WholeMatch, ComesOutTheSameWhenTicksRunAgain) {
  for (size_t mode = 0; mode < Modes.size(); ++mode) {
    const MatchSetup setup = SetupOf(Modes[mode], static_cast<int>(10 * mode + 3));
    lockstep::SimulationCallbacks callbacks;
    lockstep::SimulationEvents events;
    int tick = 0;
    callbacks.Subscribe<lockstep::CallbackGameStarted>(
        lockstep::Listener{&tick}, [&](const lockstep::CallbackGameStarted& started) {
          for (const int seat : started.Game->GetLocalPlayers())
            started.Game->SendPlayerData(seat, setup.Players[static_cast<size_t>(seat)]);
        });
    callbacks.Subscribe<lockstep::CallbackPollInput>(
        lockstep::Listener{&tick}, [&](const lockstep::CallbackPollInput& poll) {
          // Takes the loop's tick, which the callback sees by reference, so the input moves on
          // with the steps of the session.
          poll.SetInput(RestlessInput(setup.Config->Seed, poll.Player, tick), true);
        });
    lockstep::MatchParameters parameters = WholeMatch::ParametersOf(Assets(), setup);
    parameters.Callbacks = &callbacks;
    parameters.Events = &events;
    parameters.Settings.SyncTestDepth = 5;
    lockstep::LockstepSession session(std::move(parameters));
    // Stops at the first error, or after 3999 steps whether or not the match has ended.
    for (tick = 1; tick < 4000 && session.Error().empty(); ++tick) session.Step();
    EXPECT_EQ(session.Error(), "") << Modes[mode] << ", tick " << tick;
  }
}

// Also between bots: what isn't in the frame, or comes late, shows in the checksum.
TEST(WholeMatch, ComesOutTheSameOnTwoDevicesHoweverLateTheyHear) {
  for (size_t mode = 0; mode < Modes.size(); ++mode) {
    std::array<SeatSetup, 2> seats;
    seats[0] = {.Name = "Mila", .Booster = BoosterType::DadorovArarezez, .Bot = "strong"};
    seats[1] = {.Name = "Theo", .Booster = BoosterType::BouncingBooster, .Bot = "easy"};
    const MatchSetup setup = SetUpMatch(*Assets(), Modes[mode], 40 + static_cast<int>(mode), seats);
    // The plain run without sessions sets the checksum that both delays have to reach.
    WholeMatch alone(Assets(), setup);
    while (!alone.IsOver()) alone.Step();
    for (const int late : {0, 23}) {
      // Stays 0 when the match doesn't reach its end within the limits, which then shows as a
      // difference below.
      uint64_t checksum = 0;
      const auto result = PlayOnTwoDevices(Assets(), setup, late, 200'000, [&](const Frame& f) {
        if (f.Global().GameState == GameState::Ended) checksum = lockstep::ChecksumOf(f);
      });
      EXPECT_EQ(checksum, lockstep::ChecksumOf(alone.CurrentFrame()))
          << Modes[mode] << ", " << late;
      // Without delay nothing may be taken back. With 23 ticks something must be, or the late case
      // would prove nothing about rollbacks.
      EXPECT_EQ(result.Rollbacks > 0, late > 0);
    }
  }
}

}  // namespace
}  // namespace simulation
