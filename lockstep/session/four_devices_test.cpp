// The whole of the framework at work: four devices, a bad connection, and equal frames all the same.
#include <gtest/gtest.h>

#include "lockstep/frame/dump.h"
#include "lockstep/session/simulated_link.h"
#include "lockstep/session/small_game_test_support.h"

namespace lockstep::small_game {
namespace {

// Checks that all devices come out of each tick with the same frame.
class Witness {
 public:
  // The first device to reach a tick leaves its checksum there, and the others are held to it.
  // Devices verify the same tick at different moments, so the list grows with whichever is
  // furthest ahead; a 0 marks a tick that nobody has reported yet.
  void See(const FrameCore& f) {
    const auto tick = static_cast<size_t>(f.Number());
    if (sums.size() <= tick) sums.resize(tick + 1);
    const uint64_t sum = ChecksumOf(f);
    if (!sums[tick]) sums[tick] = sum;
    ASSERT_EQ(sums[tick], sum) << "at tick " << tick;
  }
  uint64_t At(int32_t tick) const { return sums.at(static_cast<size_t>(tick)); }

 private:
  std::vector<uint64_t> sums;
};

// The callback keeps a reference to the witness, so the witness has to outlive the devices.
MatchParameters OneOf(int players, Witness& witness, std::shared_ptr<SimulatedLink> link) {
  return {.Settings = {.PlayerCount = players,
                       .OnVerified = [&](const FrameCore& f) { witness.See(f); }},
          .Link = std::move(link)};
}

TEST(FourDevices, HoldTheSameFramesOverABadConnection) {
  constexpr int32_t Ticks = 100'000;
  constexpr RealTime Picture = 1 / 60.0;
  const SimulatedLink::Quality quality{
      .ToRelay = 0.03, .ToDevice = 0.03, .Jitter = 0.03, .LossPercent = 1, .PausePerMille = 1};
  const auto relay = std::make_shared<Relay>(SmallGame::Instance(), Relay::Pace::Clock);
  Witness witness;
  std::vector<std::shared_ptr<SimulatedLink>> links;
  std::vector<std::unique_ptr<Device>> devices;
  for (int i = 0; i < 4; ++i) {
    links.push_back(std::make_shared<SimulatedLink>(relay, std::to_string(i), quality, i));
    devices.push_back(std::make_unique<Device>(OneOf(4, witness, links.back())));
  }

  // Moves everything on, one picture at a time, until the relay's log reaches the tick. The
  // devices may still be behind it then, by the delay of their links.
  const auto runTo = [&](int32_t tick) {
    while (relay->Log().LastTick() < tick) {
      relay->Update(Picture);
      for (size_t i = 0; i < devices.size(); ++i) {
        links[i]->Update(Picture);
        if (devices[i]) devices[i]->Runner->Update(Picture);
      }
    }
  };
  runTo(20'000);
  const int away = devices[1]->Game().GetLocalPlayers()[0];
  links[1]->Disconnect();
  runTo(20'600);
  EXPECT_FALSE(devices[0]->Verified().IsPlayerConnected(away));
  // Cut off near tick 20,000, it gets no more verified ticks and waits once it is a rollback
  // window of 60 ahead of the last one.
  EXPECT_LT(devices[1]->Verified().Number(), 20'100);
  links[1]->Reconnect();
  runTo(40'000);
  EXPECT_TRUE(devices[0]->Verified().IsPlayerConnected(away));

  const int32_t left = devices[2]->Verified().Number();
  MatchParameters again = OneOf(4, witness, links[2]);
  // The new match goes on from the verified frame of the old one, so this has to be read before
  // reset() destroys it.
  again.FrameData = devices[2]->Game().SaveSnapshot();
  devices[2].reset();
  links[2]->Disconnect();
  runTo(41'000);
  links[2]->Reconnect();
  devices[2] = std::make_unique<Device>(again);
  devices[2]->SendsRecords = false;
  runTo(41'100);
  // The snapshot is from about tick 40,000 and the relay is past 41,100: the device has caught up
  // on what it missed.
  EXPECT_GT(devices[2]->Verified().Number(), left + 1000);

  // Sixty ticks beyond the one compared, so that devices trailing the relay have verified it too.
  runTo(Ticks + 60);
  for (const auto& device : devices) {
    ASSERT_GE(device->Verified().Number(), Ticks);
    EXPECT_GT(device->Game().Rollbacks(), 1000);
    EXPECT_EQ(device->Runner->Error(), "");
  }
  EXPECT_EQ(relay->FirstDifferentTick(), 0);
  // The same at every level of optimisation, and with every compiler.
  EXPECT_EQ(witness.At(Ticks), 6591708205401344989u);
}

}  // namespace
}  // namespace lockstep::small_game
