/*
 * Plays small two-player matches on one device and checks the clock, the input delay, commands and
 * records, faults, snapshots and the sync test. The first update or step of a device starts the
 * match without running a tick, so the loops that begin with it take one step more than the ticks
 * they want. Most of the tests then compare the verified frame with a tick number or a checksum.
 */
#include "lockstep/session/lockstep_session.h"

#include <gtest/gtest.h>

#include "lockstep/frame/dump.h"
#include "lockstep/session/recording.h"
#include "lockstep/session/small_game_test_support.h"

namespace lockstep::small_game {
namespace {

MatchParameters TwoPlayers() { return {.Settings = {.PlayerCount = 2}, .LocalPlayerCount = 2}; }

TEST(LocalMatch, BeginsWithBothFramesAndRunsByTheClock) {
  Device device(TwoPlayers());
  EXPECT_EQ(device.Runner->Simulation(), nullptr);
  // Starts the match; the tenth of a second itself isn't played.
  device.Runner->Update(0.1);
  ASSERT_TRUE(device.Runner->IsRunning());
  EXPECT_EQ(device.Game().PredictedFrame(), device.Game().VerifiedFrame());
  EXPECT_EQ(device.Verified().Number(), 0);
  EXPECT_EQ(device.Verified().Count<Ball>(), 20);

  // Six tenths of a tick: nothing runs yet, but the rest is kept. It also makes up for sixtieths
  // that are rounded down in the sixty updates below.
  device.Runner->Update(0.01);
  EXPECT_EQ(device.Verified().Number(), 0);
  for (int i = 0; i < 60; ++i) device.Runner->Update(1 / 60.0);
  EXPECT_EQ(device.Verified().Number(), 60);
  // Cut to 250 ms, which is 15 ticks at 60 a second: 60 + 15 = 75.
  device.Runner->Update(100);  // a stop
  EXPECT_EQ(device.Verified().Number(), 75);
  EXPECT_TRUE(device.Verified().IsVerified());
}

TEST(LocalMatch, SendsOneCommandATickInTheirOrderAndARecordBeforeTheSystems) {
  Device device(TwoPlayers());
  device.IsRestless = false;
  // Has to come first: there is no simulation to send commands to before the start.
  device.Runner->Step();
  device.Game().SendCommand(PushCommand{1});
  device.Game().SendCommand(1, PushCommand{2});
  device.Game().SendCommand(PushCommand{4});
  std::string seen;
  for (int tick = 1; tick <= 3; ++tick) {
    device.Runner->Step();
    const Globals& now = device.Verified().Global();
    seen += std::to_string(now.Players[0].Pushes) + std::to_string(now.Players[1].Pushes) + " ";
    EXPECT_EQ(now.Players[1].Records, 1);
    EXPECT_EQ(now.Players[1].Color, 1);
  }
  // In each pair, player 0 comes first. Two of the three commands are that player's, so the second
  // waits for tick 2; tick 3 has nothing left to send.
  EXPECT_EQ(seen, "11 21 21 ");
  // Seat 5 has no player of this device.
  EXPECT_THROW(device.Game().SendCommand(5, PushCommand{}), base::Error);
  Player tooLong;
  tooLong.Name.assign(9000, 'x');
  EXPECT_THROW(device.Game().SendPlayerData(0, tooLong), base::Error);
}

TEST(LocalMatch, AnInputBelongsToTheTickOfItsPollPlusTheDelay) {
  MatchParameters parameters = TwoPlayers();
  parameters.Settings.InputDelay = 3;
  Device device(parameters);
  device.IsRestless = false;
  int polls = 0;
  device.Callbacks.Subscribe<CallbackPollInput>({}, [&](const CallbackPollInput& poll) {
    // The answer to the nth poll is n, so the frame shows which poll a tick got its input from.
    if (poll.Player == 0) poll.SetInput(Input{static_cast<int8_t>(++polls), 0}, true);
  });
  device.Runner->Step();
  for (int tick = 1; tick <= 10; ++tick) {
    device.Runner->Step();
    // The first poll is made at tick 1 and belongs to tick 4, where Steer is 4 - 3 = 1. Ticks 1 to
    // 3 have the empty inputs sent at the start.
    EXPECT_EQ(device.Verified().Global().Inputs[0].Steer, std::max(0, tick - 3));
  }
}

TEST(LocalMatch, ATickThatThrowsEndsTheMatchOnTheTickBefore) {
  Device device(TwoPlayers());
  std::string told;
  std::vector<std::byte> report;
  device.Callbacks.Subscribe<CallbackGameDestroyed>({}, [&](const CallbackGameDestroyed& end) {
    told = end.Error;
    report = end.Game->SaveRecording();
  });
  uint64_t last = 0;
  // One step to start and 700 ticks.
  for (int i = 0; i <= 700; ++i) device.Runner->Step();
  last = ChecksumOf(device.Verified());
  device.Game().SendCommand(ThrowCommand{});
  // The command goes out with tick 701. The session turns the exception into its error text, and
  // the runner ends the match on that.
  device.Runner->Step();
  EXPECT_TRUE(device.Runner->HasEnded());
  EXPECT_EQ(told, "tick 701: somebody threw");
  EXPECT_EQ(device.Verified().Number(), 700);
  EXPECT_EQ(ChecksumOf(device.Verified()), last);

  // The report runs into the same fault.
  const SmallGame& game = SmallGame::Instance();
  Recording recording = LoadRecording(game, report);
  uint64_t again = 0;
  // Called after verified ticks alone, so the last sum it keeps is that of tick 700, before the
  // replay throws.
  recording.Settings.OnVerified = [&](const FrameCore& f) { again = ChecksumOf(f); };
  EXPECT_THROW(Play(game, SmallGame::Assets(), recording), base::Error);
  EXPECT_EQ(again, last);
}

TEST(LocalMatch, GoesOnFromASnapshotAndRefusesADamagedOne) {
  Device first(TwoPlayers());
  first.IsRestless = false;
  for (int i = 0; i <= 400; ++i) first.Runner->Step();
  MatchParameters parameters = TwoPlayers();
  parameters.FrameData = first.Game().SaveSnapshot();
  // This has no say in where the match begins: the session takes the tick from the snapshot, which
  // is 400.
  parameters.InitialFrame = 60;

  Device second(parameters);
  second.IsRestless = second.SendsRecords = false;
  int resynced = 0;
  second.Callbacks.Subscribe<CallbackGameResynced>(
      {}, [&](const CallbackGameResynced&) { ++resynced; });
  // Starts from the snapshot without running a tick, which is why it still stands at 400 below.
  second.Runner->Step();
  EXPECT_EQ(resynced, 1);
  EXPECT_EQ(second.Verified().Number(), 400);
  // The second device sends no records of its own, so the name can have come only with the
  // snapshot.
  EXPECT_EQ(static_cast<const Player*>(second.Game().Context().Players.Find(1, 400))->Name,
            "player 1");
  for (int i = 0; i < 100; ++i) {
    first.Runner->Step();
    second.Runner->Step();
  }
  EXPECT_EQ(DifferenceOf(first.Verified(), second.Verified()), "");
  // Equal in the raw memory too, not just in what the dump compares.
  EXPECT_EQ(first.Verified().Memory().Image(), second.Verified().Memory().Image());

  parameters.FrameData[parameters.FrameData.size() / 2] ^= std::byte{4};
  // Damage has to be noticed while the match is set up. If it came out in start(), it would be an
  // error text and no exception.
  EXPECT_THROW(Device{parameters}, base::Error);
  parameters.FrameData.resize(20);
  EXPECT_THROW(Device{parameters}, base::Error);
}

TEST(SyncTest, NamesWhatATickLeavesOutsideTheFrame) {
  const auto errorOf = [](bool forgets) {
    MatchParameters parameters = TwoPlayers();
    parameters.Settings.SyncTestDepth = 5;
    auto config = std::make_shared<Config>();
    config->ForgetsItsFrame = forgets;
    parameters.Config = config;
    Device device(parameters);
    // Once a difference has ended the match, the remaining steps do nothing.
    for (int i = 0; i < 500; ++i) device.Runner->Step();
    return device.Runner->Error();
  };
  EXPECT_EQ(errorOf(false), "");
  const std::string error = errorOf(true);
  EXPECT_NE(error.find("Ball["), std::string::npos) << error;
  EXPECT_NE(error.find("].Color "), std::string::npos) << error;
}

}  // namespace
}  // namespace lockstep::small_game
