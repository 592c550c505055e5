/*
 * Plays whole matches through a relay in one process and checks what ends up in its log and in the
 * devices' frames. Two kinds of client take part: devices on simulated links, whose delays and
 * breaks the tests set, and puppets that send hand-made messages and remember the seats or the
 * refusal they get. Time passes only when a test passes it on: a relay at clock pace closes its
 * ticks in Update, while one that waits for all inputs is given no time here. Story turns the
 * relay's log into a short text that can be compared as a whole.
 */
#include "lockstep/session/relay.h"

#include <gtest/gtest.h>

#include "base/log.h"
#include "lockstep/frame/dump.h"
#include "lockstep/session/simulated_link.h"
#include "lockstep/session/small_game_test_support.h"
#include "lockstep/session/snapshot.h"

namespace lockstep::small_game {
namespace {

// The links move on by this much for each step of a device in ChecksumsOfAMatch, so a delay of 30
// ms keeps a message on its way for about 30 passes of the loop.
constexpr RealTime OneStep = RealTime::Milliseconds(1);

// The checksums of all ticks up to the last, of a match between two restless players: on one device,
// or on two that hear from the relay so many ticks late.
std::vector<uint64_t> ChecksumsOfAMatch(int delay, int32_t lastTick, int* rollbacks = nullptr) {
  // By tick; 0 means that no frame of that tick has been seen yet.
  std::vector<uint64_t> sums;
  // Both devices report here, so the first to verify a tick sets its checksum and the other has to
  // match it.
  const auto see = [&](const FrameCore& f) {
    const auto tick = static_cast<size_t>(f.Number());
    // The slower device reports lower ticks, which must not shrink the list: with 40 entries, tick
    // 30 leaves all 40.
    sums.resize(std::max(sums.size(), tick + 1));
    const uint64_t sum = ChecksumOf(f);
    if (!sums[tick]) sums[tick] = sum;
    EXPECT_EQ(sums[tick], sum);
  };
  MatchParameters parameters{.Settings = {.InputDelay = 2, .OnVerified = see},
                             .LocalPlayerCount = 2};
  // A negative delay means no relay: both players sit at one device, and its match is what the
  // others are held against.
  if (delay < 0) {
    Device device(parameters);
    while (sums.size() <= static_cast<size_t>(lastTick)) device.Runner->Step();
    return sums;
  }
  const auto relay = std::make_shared<Relay>(SmallGame::Instance(), Relay::Pace::AllInputs);
  parameters.LocalPlayerCount = 1;
  std::vector<std::shared_ptr<SimulatedLink>> links;
  std::vector<std::unique_ptr<Device>> devices;
  for (const char* name : {"a", "b"}) {
    const SimulatedLink::Quality quality{.ToDevice = RealTime::Milliseconds(delay)};
    links.push_back(std::make_shared<SimulatedLink>(relay, name, quality));
    parameters.Link = links.back();
    devices.push_back(std::make_unique<Device>(parameters));
  }
  // Before the start there is no simulation to ask, so that check comes first. The second device
  // is asked only once the first is through, and as each tick needs both inputs, the second runs
  // by then too.
  while (devices[0]->Runner->Simulation() == nullptr ||
         devices[0]->Verified().Number() < lastTick || devices[1]->Verified().Number() < lastTick)
    for (size_t i = 0; i < 2; ++i) {
      links[i]->Update(OneStep);
      devices[i]->Runner->Step();
    }
  if (rollbacks) *rollbacks = devices[0]->Game().Rollbacks();
  // One device may be past lastTick when the other gets there; the surplus is cut so that the
  // lists have the same length.
  sums.resize(static_cast<size_t>(lastTick) + 1);
  return sums;
}

TEST(RelayOfAllInputs, GivesTheMatchOfOneDeviceWhateverTheDelay) {
  const auto expected = ChecksumsOfAMatch(-1, 2000);
  for (const int delay : {0, 7, 30, 60}) {
    int rollbacks = 0;
    EXPECT_EQ(ChecksumsOfAMatch(delay, 2000, &rollbacks), expected) << "late by " << delay;
    // Without rollbacks in the late runs, equal checksums would say nothing about taking back
    // wrong guesses.
    EXPECT_EQ(rollbacks > 0, delay > 0) << "late by " << delay;
  }
}

// A device made of messages alone.
struct Puppet {
  // The relay keeps a callback that points to this object, so a puppet must not be moved or copied
  // while the relay can still send.
  Puppet(Relay& relayIn, const std::string& name) : relay(relayIn) {
    connection = relay.Connect(name, [this](auto message) {
      ReadMessage<StartMessage, RefusalMessage, TicksMessage, DifferenceMessage>(
          message, [&](auto& read) { take(read); });
    });
  }
  // At 10 ticks a second a tick lasts 0.1 seconds, which is what the times given to Update in the
  // tests count on.
  void Join(uint8_t players = 1, int32_t playerCount = 2) {
    const SmallGame& game = SmallGame::Instance();
    relay.Receive(connection, WriteMessage(JoinMessage{.Description = DescriptionOf(game),
                                                       .UpdateFPS = 10,
                                                       .PlayerCount = playerCount,
                                                       .LocalPlayerCount = players,
                                                       .Config = game.WriteConfig(Config())}));
  }
  // Carries one player's input and no checksums. For a puppet that joined with two players that is
  // one too few.
  void Send(int32_t tick, Input input, const SimulationCommand* command = nullptr) {
    PlayerInput player;
    BitBuffer stream = BitBuffer::Writer(100);
    stream.Serialize(input);
    player.Input = InputBytes(stream.Bytes());
    player.IsRepeatable = true;
    if (command) player.Command = SmallGame::Instance().Commands().Write(*command);
    relay.Receive(connection, WriteMessage(InputsMessage{tick, {player}, 0, {}}));
  }

  // A later start doesn't clear Refusal, so a test has to compare its text and not just whether
  // there is one.
  void take(StartMessage& start) { Seats = start.Seats; }
  void take(RefusalMessage& refusal) { Refusal = refusal.Why; }
  void take(TicksMessage&) {}
  void take(DifferenceMessage&) {}

  Relay& relay;
  int connection;
  std::vector<uint8_t> Seats;
  std::string Refusal;
};

// The throws of seat 0 in all closed ticks, and how many commands there were up to each.
std::string Story(const Relay& relay) {
  // One entry for each tick, with a count that runs on: "7/1 0/2" is a throw of 7 in a tick with
  // the first command, then no throw in a tick with the second.
  std::string story;
  int commands = 0;
  TickLog::Reader reader(relay.Log());
  for (TickInput tick; reader.Next(tick);) {
    commands += !tick.Players[0].Command.empty();
    // Stays at its defaults when the tick has no input for the seat, as there are no bytes to
    // read.
    Input input;
    if (!tick.Players[0].Input.Bytes().empty())
      BitBuffer::Reader(tick.Players[0].Input.Bytes()).Serialize(input);
    story += std::to_string(input.Throw) + "/" + std::to_string(commands) + " ";
  }
  return story;
}

TEST(Relay, MovesWhatCarriesACommandAndRepeatsWhatIsMissing) {
  Relay relay(SmallGame::Instance(), Relay::Pace::Clock);
  Puppet a(relay, "a"), b(relay, "b");
  a.Join();
  EXPECT_TRUE(a.Seats.empty()) << "it waits for all players";
  b.Join();
  EXPECT_EQ(a.Seats, std::vector<uint8_t>{0});
  EXPECT_EQ(b.Seats, std::vector<uint8_t>{1});

  const PushCommand push(1);
  a.Send(1, {5, 0});
  b.Send(1, {});
  relay.Update(0.1);         // tick 1
  relay.Update(0.2);         // 2 and 3 without a word from a
  a.Send(2, {5, 7}, &push);  // all of these are late
  a.Send(3, {5, 7}, &push);  // the same throw, held on
  a.Send(4, {5, 0}, &push);
  a.Send(5, {5, 7});  // a second one that looks like the first
  relay.Update(0.2);
  a.Send(6, {5, 0});
  a.Send(7, {5, 8});
  relay.Update(0.2);
  // Ticks 1 to 3 were closed before the late messages came. Tick 4 takes the late 7 with the first
  // command. Tick 5 is 0, so the second 7, in tick 6, counts as a new throw and not as the first
  // one held on. The three commands go out one a tick, in 4, 5 and 6, and the 8 keeps its own tick
  // 7.
  EXPECT_EQ(Story(relay), "0/0 0/0 0/0 7/1 0/2 7/3 8/3 ");

  // One connection is enough to keep the clock going: after 0.8 seconds in all, tick 8 is closed
  // although a is gone.
  relay.Disconnect(a.connection);
  relay.Update(0.1);
  EXPECT_EQ(relay.Log().LastTick(), 8);
  relay.Disconnect(b.connection);
  relay.Update(0.1);
  EXPECT_EQ(relay.Log().LastTick(), 8) << "it stands still while nobody is there";
}

TEST(Relay, RefusesWhatIsNotTheSenders) {
  Relay relay(SmallGame::Instance(), Relay::Pace::Clock);
  Puppet a(relay, "a"), b(relay, "b"), c(relay, "c");
  // This leaves one of three seats, so b fails with two players, fails again with another player
  // count, and gets seat 2 when it asks for one. A refusal doesn't end the connection: b tries
  // again on the same one.
  a.Join(2, 3);
  b.Join(2, 3);
  EXPECT_EQ(b.Refusal, "there is no place for its players");
  b.Join(1, 2);
  EXPECT_EQ(b.Refusal, "it wants another match than the others");
  b.Join(1, 3);
  ASSERT_EQ(b.Seats, std::vector<uint8_t>{2});
  // The match began when b took the last seat.
  c.Join(1, 3);
  EXPECT_EQ(c.Refusal, "the match has begun without it");

  a.Send(1, {1, 0});  // it has two players
  c.Send(1, {1, 0});
  // Of two inputs for the same tick the first stands: the last check finds 1 and not 2.
  b.Send(1, {1, 0});
  b.Send(1, {2, 0});
  b.Send(9999, {3, 0});
  for (int i = 0; i < 10; ++i) relay.Update(0.25);  // it doesn't wait for a for ever
  TickLog::Reader reader(relay.Log());
  TickInput tick;
  ASSERT_TRUE(reader.Next(tick));
  // The message from a had one player for two seats and was refused whole, so not even its first
  // seat has an input.
  EXPECT_TRUE(tick.Players[0].Input.Bytes().empty());
  EXPECT_EQ(tick.Players[2].Input.Bytes()[0], std::byte{1});
}

TEST(Relay, NamesTheFirstTickThatDiffers) {
  const auto relay = std::make_shared<Relay>(SmallGame::Instance(), Relay::Pace::AllInputs);
  const auto quality = SimulatedLink::Quality{};
  const auto link = std::make_shared<SimulatedLink>(relay, "a", quality);
  const auto other = std::make_shared<SimulatedLink>(relay, "b", quality);
  Device a({.LocalPlayerCount = 1, .Link = link}), b({.LocalPlayerCount = 1, .Link = other});
  for (int i = 0; i < 100; ++i) {
    a.Runner->Step();
    b.Runner->Step();
    // Tick 50 has already run when its frame is changed, so the first tick that runs from the
    // changed frame, and shows it in the checksum, is 51.
    if (b.Runner->IsRunning() && b.Verified().Number() == 50)
      b.Verified().Singleton<Count>().Bounces += 1;
  }
  EXPECT_EQ(relay->FirstDifferentTick(), 51);
}

TEST(NetworkedMatch, DevicesRunAheadJustFarEnough) {
  const auto relay = std::make_shared<Relay>(SmallGame::Instance(), Relay::Pace::Clock);
  const SimulatedLink::Quality quality{.ToRelay = 0.08, .ToDevice = 0.05, .Jitter = 0.02};
  const auto link = std::make_shared<SimulatedLink>(relay, "a", quality);
  Device device({.Settings = {.PlayerCount = 1}, .Link = link});
  device.IsRestless = false;
  // Steer goes from 1 to 100 and then starts at 1 again, so no input equals the one before. Two
  // equal ones in a row in the log are thus an input that was late and was replaced by a repeated
  // one.
  int8_t polls = 0;
  device.Callbacks.Subscribe<CallbackPollInput>({}, [&](const CallbackPollInput& poll) {
    poll.SetInput(Input{polls = static_cast<int8_t>(polls == 100 ? 1 : polls + 1), 0}, true);
  });
  constexpr int32_t Ticks = 60 * 30;
  while (relay->Log().LastTick() < Ticks) {
    relay->Update(0.01);
    link->Update(0.01);
    device.Runner->Update(0.01);
  }
  int late = 0;
  int8_t last = 0;
  TickLog::Reader reader(relay->Log());
  for (TickInput tick; reader.Next(tick);) {
    const auto steer = static_cast<int8_t>(tick.Players[0].Input.Bytes()[0]);
    // The first 600 of the 1800 ticks don't count: the device is still finding its lead.
    late += tick.Tick > Ticks / 3 && steer == last;
    last = steer;
  }
  EXPECT_LT(late, 5);
  // At 60 ticks a second, 0.08 seconds are 4.8 ticks, hence at least 5. The upper bound leaves
  // room for jitter, but not for running ahead without need.
  const int32_t ahead = device.Predicted().Number() - relay->Log().LastTick();
  EXPECT_GE(ahead, 5);  // the way to the relay alone takes that long
  EXPECT_LE(ahead, 9);
}

TEST(NetworkedMatch, NoCommandIsLostWithAConnection) {
  const auto relay = std::make_shared<Relay>(SmallGame::Instance(), Relay::Pace::Clock);
  const auto link =
      std::make_shared<SimulatedLink>(relay, "a", SimulatedLink::Quality{.ToRelay = 0.1});
  Device device({.Settings = {.PlayerCount = 1}, .Link = link});
  const auto run = [&](int pictures) {
    for (int i = 0; i < pictures; ++i) {
      relay->Update(0.02);
      link->Update(0.02);
      device.Runner->Update(0.02);
    }
  };
  run(100);
  for (int i = 0; i < 9; ++i) device.Game().SendCommand(PushCommand(1));
  // These are 0.08 seconds, less than the 0.1 that a message needs to the relay, so nothing sent
  // here has arrived when the connection breaks. The exchange keeps it and sends it again after
  // joining anew.
  run(4);  // some are on their way
  link->Disconnect();
  run(200);
  device.Game().SendCommand(PushCommand(1));
  link->Reconnect();
  run(100);
  // Exactly 9 and 1: fewer would mean a lost command, more one that ran twice because it was sent
  // again.
  EXPECT_EQ(device.Verified().Global().Players[0].Pushes, 10);
}

TEST(NetworkedMatch, ARefusalIsTold) {
  const auto relay = std::make_shared<Relay>(SmallGame::Instance(), Relay::Pace::Clock);
  const auto link = std::make_shared<SimulatedLink>(relay, "a", SimulatedLink::Quality{});
  Device device({.Settings = {.PlayerCount = 1}, .LocalPlayerCount = 2, .Link = link});
  std::string told;
  device.Callbacks.Subscribe<CallbackGameDestroyed>({}, [&](const auto& end) { told = end.Error; });
  for (int i = 0; i < 3; ++i) device.Runner->Update(0.02);
  // The exchange puts the words before the colon in front of the relay's own reason.
  EXPECT_EQ(told, "the match can't be joined: there is no place for its players");
}

TEST(NetworkedMatch, DevicesRefuseAlikeAndTheMatchGoesOn) {
  const auto relay = std::make_shared<Relay>(SmallGame::Instance(), Relay::Pace::AllInputs);
  const auto link = std::make_shared<SimulatedLink>(relay, "a", SimulatedLink::Quality{});
  Device device({.Settings = {.UpdateFPS = 10}, .LocalPlayerCount = 1, .Link = link});
  Puppet cheat(*relay, "cheat");
  // The device has to join before the cheat: seats follow the order of joining, and the checks at
  // the end look at seat 1 for the cheat.
  device.Runner->Step();
  cheat.Join();
  device.Runner->Step();
  ASSERT_TRUE(device.Runner->IsRunning());
  int told = 0;
  // The listener refers to a local variable, so it has to be taken away again before the test
  // ends.
  base::Log::SetListener([&](base::LogKind, std::string_view text, std::string_view) {
    told += text.starts_with("refused from seat");
  });
  const CheatCommand refused;
  const PushCommand taken(3);
  cheat.Send(1, {}, &refused);
  cheat.Send(2, {}, &taken);
  for (int32_t tick = 3; tick <= 5; ++tick) {
    PlayerInput garbage;
    garbage.Command.assign(3, std::byte{0xEE});
    garbage.Record.assign(static_cast<size_t>(tick), std::byte{0xFF});
    garbage.Input = InputBytes(std::vector<std::byte>(5));
    relay->Receive(cheat.connection, WriteMessage(InputsMessage{tick, {garbage}, 0, {}}));
  }
  for (int32_t tick = 6; tick <= 8; ++tick) cheat.Send(tick, {}, &refused);
  for (int i = 0; i < 30; ++i) device.Runner->Step();
  base::Log::SetListener({});
  EXPECT_EQ(told, 1);  // or a seat could fill the log
  EXPECT_EQ(device.Runner->Error(), "");
  // The relay waits for all inputs and the cheat's last one is for tick 8, so 30 steps lead no
  // further.
  EXPECT_EQ(device.Verified().Number(), 8);
  // Only the command of tick 2 counts; the refused ones and the garbage leave no trace in the
  // frame.
  EXPECT_EQ(device.Verified().Global().Players[1].Pushes, 1);
  EXPECT_EQ(device.Verified().Global().Players[1].Records, 0);
}

}  // namespace
}  // namespace lockstep::small_game
