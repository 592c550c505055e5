/*
 * Checks the byte forms of both set-up records: their exact size and layout, the way there and
 * back, and the errors for input that is cut short, too large or out of range. Most player cases
 * begin from one filled record and then damage or lengthen its bytes.
 */
#include "simulation/schema/setup_records.h"

#include <gtest/gtest.h>

#include "base/error.h"
#include "simulation/schema/bubble_shooter.h"

namespace simulation {
namespace {

RuntimePlayer FullPlayer() {
  RuntimePlayer player;
  player.PlayerName = "Zoë";
  player.PlayerAvatarId = "";
  // Above 2147483647, so the score survives only as an unsigned number.
  player.Score = 4'000'000'000;
  player.SelectedBooster = 6;
  player.AutoLoadBubbles = true;
  player.BotConfig.Id = {0x1122334455667788};
  player.PlayerTitle = "Champion";
  player.LeagueID = -3;
  player.AutoLaunch = true;
  player.BubblesToFullyCharge = 60;
  player.UltimateConfig.Id = {9};
  // The first stays without an id and the second gets one, so a lost or swapped entry shows.
  player.KnickKnackConfigs.resize(2);
  player.KnickKnackConfigs[1].Id = {0xFFEEDDCCBBAA9988};
  return player;
}

TEST(SetupRecords, TheMatchTakes33Bytes) {
  RuntimeConfig config;
  config.Seed = -5;
  config.Map = {1};
  config.SimulationConfig = {2};
  config.GameConfig.Id = {3};
  config.ObjectiveTrackerType = ObjectiveTrackerType::SoloScore;
  config.IsTutorial = true;
  const auto bytes = RuntimeConfig::ToByteArray(config);
  ASSERT_EQ(bytes.size(), 33u);
  // -5 is 0xFFFFFFFB.
  EXPECT_EQ(static_cast<int>(bytes[0]), 0xFB) << "the low byte comes first";
  // The flags share the last byte as single bits: PlayVsAI is bit 0 and unset, IsTutorial is bit 1
  // and set, which makes 2.
  EXPECT_EQ(static_cast<int>(bytes[32]), 2) << "PlayVsAI, then IsTutorial";

  const RuntimeConfig back = RuntimeConfig::FromByteArray(bytes);
  EXPECT_EQ(back.Seed, -5);
  EXPECT_EQ(back.SimulationConfig, config.SimulationConfig);
  EXPECT_EQ(back.GameConfig, config.GameConfig);
  EXPECT_EQ(back.ObjectiveTrackerType, ObjectiveTrackerType::SoloScore);
  EXPECT_FALSE(back.PlayVsAI);
  EXPECT_TRUE(back.IsTutorial);
}

TEST(SetupRecords, APlayerComesBackWhole) {
  const auto bytes = RuntimePlayer::ToByteArray(FullPlayer());
  auto longer = bytes;
  longer.resize(longer.size() + 4);  // what the framework adds behind it
  const RuntimePlayer back = RuntimePlayer::FromByteArray(longer);
  EXPECT_EQ(back.PlayerName, "Zoë");
  EXPECT_EQ(back.PlayerAvatarId, "") << "empty isn't none";
  EXPECT_EQ(back.PlayerBackendId, std::nullopt);
  EXPECT_EQ(back.LeagueID, -3);
  EXPECT_EQ(back.KnickKnackConfigs, FullPlayer().KnickKnackConfigs);
  // Writing it again also covers the fields that aren't compared one by one above.
  EXPECT_EQ(RuntimePlayer::ToByteArray(back), bytes);
}

TEST(SetupRecords, WhatAnotherDeviceSendsIsNotTrusted) {
  const auto good = RuntimePlayer::ToByteArray(FullPlayer());
  for (size_t size = 0; size < good.size(); ++size)
    EXPECT_THROW(RuntimePlayer::FromByteArray(std::span(good).first(size)), base::Error) << size;

  // The count of knick-knacks is the last thing but for the knick-knacks: 4 billion of them.
  auto huge = RuntimePlayer::ToByteArray(RuntimePlayer());
  // Flags take single bits, so the count may begin inside a byte. Five bytes cover its 32 bits
  // wherever they begin.
  for (size_t i = huge.size() - 5; i < huge.size(); ++i) huge[i] = std::byte{0xFF};
  EXPECT_THROW(RuntimePlayer::FromByteArray(huge), base::Error);

  RuntimePlayer tooLong;
  // The name alone needs all 8192 bytes, which leaves no room for the other fields.
  tooLong.PlayerName = std::string(RuntimePlayer::MaxBytes, 'x');
  EXPECT_THROW(RuntimePlayer::ToByteArray(tooLong), base::Error);

  // The byte form carries the number as it is, even one that is no booster. The range is checked
  // in ReadPlayer, which has to refuse both.
  for (const int booster : {-1, 7}) {
    RuntimePlayer player;
    player.SelectedBooster = booster;
    const auto bytes = RuntimePlayer::ToByteArray(player);
    EXPECT_EQ(RuntimePlayer::FromByteArray(bytes).SelectedBooster, booster);
    EXPECT_THROW(BubbleShooter::Instance().ReadPlayer(bytes), base::Error) << booster;
  }
}

}  // namespace
}  // namespace simulation
