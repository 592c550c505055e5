// Everything that decodes what another device has sent gets damaged bytes here. It may refuse them,
// and a match may end over them; but none may end the program, or stand still.
//
// For longer than a moment, with other bytes each time:
//   lockstep_tests --gtest_filter='Mutation.*' --gtest_shuffle --gtest_repeat=1000
#include <gtest/gtest.h>

#include "lockstep/session/recording.h"
#include "lockstep/session/simulated_link.h"
#include "lockstep/session/small_game_test_support.h"

namespace lockstep::small_game {
namespace {

// Without --gtest_shuffle gtest's seed is 0, so plain runs start from the same seed each time; a
// shuffled failure can be had again with --gtest_random_seed.
FrameRandom RandomOfThisRun() {
  return FrameRandom(testing::UnitTest::GetInstance()->random_seed());
}

// Changes the bytes in one of six ways, picked at random. Empty bytes have no place to change, so
// they go to the last way, which makes up new ones.
void Damage(std::vector<std::byte>& bytes, FrameRandom& random) {
  const auto size = static_cast<int32_t>(bytes.size());
  const auto place = [&] { return bytes.begin() + random.NextInt(0, size); };
  const auto any = [&] { return static_cast<std::byte>(random.NextInt(0, 256)); };
  switch (size ? random.NextInt(0, 6) : 5) {
    case 0:
      *place() ^= std::byte{1} << random.NextInt(0, 8);
      return;
    case 1:
      *place() = any();
      return;
    case 2:
      bytes.erase(place(), bytes.end());
      return;
    case 3:
      bytes.insert(place(), static_cast<size_t>(random.NextInt(1, 9)), any());
      return;
    case 4:
      std::fill(place(), bytes.end(), std::byte{0xFF});
      return;
    default:
      bytes.resize(static_cast<size_t>(random.NextInt(0, 200)));
      for (std::byte& byte : bytes) byte = any();
  }
}

// Damages some of what passes, either way.
struct DamagingLink : SimulatedLink {
  DamagingLink(std::shared_ptr<Relay> to, const std::string& name, FrameRandom randomIn)
      : SimulatedLink(std::move(to), name, {.ToDevice = 0.05}), random(randomIn) {}

  void Send(std::span<const std::byte> message) override {
    std::vector<std::byte> bytes(message.begin(), message.end());
    // Nobody answers a greeting that can't be read.
    const bool isGreeting = bytes[0] == std::byte(MessageKind::Join);
    // The flag stands first, so once the damage is off no random number is drawn here. Before that
    // about one message in 20 is hit on its way to the relay.
    if (IsDamaging && !isGreeting && random.NextInt(0, 20) == 0) Damage(bytes, random);
    SimulatedLink::Send(bytes);
  }
  bool Receive(std::vector<std::byte>& message) override {
    if (!SimulatedLink::Receive(message)) return false;
    // The damage comes after the relay has sent, so its own log stays whole and only this device
    // sees the wrong bytes.
    if (IsDamaging && random.NextInt(0, 50) == 0) Damage(message, random);
    return true;
  }
  FrameRandom random;
  bool IsDamaging = true;
};

// Plays 20 matches of two devices over damaging links. Getting through without a crash is half of
// the test; the other half is that a device that goes on also keeps up.
TEST(Mutation, OfMessages) {
  FrameRandom random = RandomOfThisRun();
  int32_t ticks = 0;
  for (int match = 0; match < 20; ++match) {
    const auto relay = std::make_shared<Relay>(SmallGame::Instance(), Relay::Pace::Clock);
    std::vector<std::shared_ptr<DamagingLink>> links;
    std::vector<std::unique_ptr<Device>> devices;
    for (const char* name : {"a", "b"}) {
      links.push_back(
          std::make_shared<DamagingLink>(relay, name, FrameRandom(random.NextInt(0, 1 << 30))));
      devices.push_back(std::make_unique<Device>(MatchParameters{.Link = links.back()}));
    }
    // 600 steps of 0.02 s are 12 s; the damage stops after 8 s, which leaves 4 s to catch up.
    for (int i = 0; i < 600; ++i) {
      if (i == 400)
        for (const auto& link : links) link->IsDamaging = false;
      relay->Update(0.02);
      for (size_t d = 0; d < 2; ++d) {
        links[d]->Update(0.02);
        devices[d]->Runner->Update(0.02);
        if (devices[d]->Runner->IsRunning() && random.NextInt(0, 10) == 0)
          devices[d]->Game().SendCommand(PushCommand(i));
      }
    }
    ticks += relay->Log().LastTick();
    for (const auto& device : devices)
      if (relay->Log().LastTick() > 0 && !device->Runner->HasEnded()) {
        // A device that hasn't ended must be running and close behind: with the relay at tick 400
        // it has to have verified more than 340. One that isn't running counts as 0.
        EXPECT_GT(device->Runner->IsRunning() ? device->Verified().Number() : 0,
                  relay->Log().LastTick() - 60)
            << "match " << match;
      }
  }
  EXPECT_GT(ticks, 1000) << "hardly any match has got anywhere";
}

TEST(Mutation, OfRecordings) {
  Device device({.Settings = {.PlayerCount = 2}, .LocalPlayerCount = 2});
  for (int i = 0; i < 300; ++i) {
    device.Runner->Step();
    if (i % 50 == 20) device.Game().SendCommand(PushCommand(i));
  }
  const std::vector<std::byte> whole = device.Game().SaveRecording();
  FrameRandom random = RandomOfThisRun();
  int played = 0;
  for (int i = 0; i < 300; ++i) {
    std::vector<std::byte> bytes = whole;
    Damage(bytes, random);
    // Only base::Error is a proper refusal; another exception leaves the loop and fails the test.
    try {
      const SmallGame& game = SmallGame::Instance();
      Play(game, SmallGame::Assets(), LoadRecording(game, bytes));
      ++played;
    } catch (const base::Error&) {
    }
  }
  // Some damage has to get past the checks of LoadRecording, or Play would hardly be tested.
  EXPECT_GT(played, 10);
}

}  // namespace
}  // namespace lockstep::small_game
