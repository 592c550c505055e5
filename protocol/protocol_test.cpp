/*
 * Checks the JSON records and the rules around them: which class a reward gets, what is dropped
 * from an answer, how long a name looks, how a trophy road goes on past its given milestones, and
 * that room properties keep their types. Each test builds its own data and shares no state with
 * the others.
 */
#include <gtest/gtest.h>

#include "protocol/game_over.h"
#include "protocol/login_response.h"
#include "protocol/player_name.h"
#include "protocol/protocol_deserializer.h"
#include "protocol/room_messages.h"
#include "protocol/trophy_road.h"

namespace protocol {
namespace {

TEST(Rewards, AreReadAndWrittenAsTheirClass) {
  const std::string text = R"({"Id":"a","Origin":"Store","Rewards":[)"
                           R"({"Type":3,"Quantity":2,"IconType":7,"BoosterType":5},)"
                           R"({"Type":14,"Quantity":1,"IconType":12,"TitleID":"Popper"},)"
                           R"({"Type":13,"Quantity":1,"IconType":0}]})";
  const auto claimable = ProtocolDeserializer::Deserialize<Claimable>(text);
  ASSERT_EQ(claimable.Rewards.size(), 3u);
  const auto booster = std::dynamic_pointer_cast<BoosterInventoryReward>(claimable.Rewards[0]);
  ASSERT_TRUE(booster);
  EXPECT_EQ(booster->IconType, IconType::DadorovArarezez);
  EXPECT_TRUE(std::dynamic_pointer_cast<TitleReward>(claimable.Rewards[1]));
  // Type 13 has no class of its own, so a plain Reward is expected. A dynamic cast to Reward would
  // succeed for its subclasses too, hence typeid.
  EXPECT_EQ(typeid(*claimable.Rewards[2].get()), typeid(Reward));
  // Comparing whole texts also pins the order of the keys: base fields first, then those of the
  // class.
  EXPECT_EQ(ProtocolDeserializer::Serialize(claimable), text);
}

TEST(Rewards, ANullIsPassedOverAndABoosterMayBeNamed) {
  const auto claimable = ProtocolDeserializer::Deserialize<Claimable>(
      R"({"Rewards": [null, {"Type": 4, "BoosterType": "Gunner"}, null]})");
  ASSERT_EQ(claimable.Rewards.size(), 1u);
  // The JSON gives no icon and a default booster has another one, so the icon has to be worked out
  // after BoosterType is read.
  EXPECT_EQ(claimable.Rewards[0]->IconType, IconType::Gunner);
}

TEST(Rewards, OnlyThoseOfOneKeyAddUp) {
  BoosterInventoryReward gunner(4, 2), other(4, 1), piercer(2, 1);
  EXPECT_EQ(gunner.AddAmount(other).Quantity, 3);
  EXPECT_THROW(gunner.AddAmount(piercer), base::Error);
  // The same booster isn't enough: class and type are part of the key.
  EXPECT_THROW(gunner.SubtractAmount(BoosterUnlockReward(4, 1)), base::Error);
}

TEST(PlayerName, CountsOnlyWhatCanBeSeen) {
  struct Case {
    std::string Name;
    int32_t Length;
  };
  // The space in the first name isn't counted. An emoji beyond U+FFFF counts as 2, so two of them
  // around a joiner, itself 0, make 4.
  for (const Case& each : std::vector<Case>{{"Mïla ☀", 5},
                                            {"\U0001F600", 2},
                                            {"\U0001F468\u200D\U0001F469", 4},
                                            {"   ", 0},
                                            {"\u00A0\u00AD\u200B\u3000\u3164\uFE0F", 0},
                                            {"", 0}}) {
    EXPECT_EQ(VisibleLength(each.Name), each.Length) << each.Name;
    EXPECT_FALSE(HasSteeringSigns(each.Name)) << each.Name;
  }
  for (const char* steers : {"a\nb", "a\x7F", "\u0085", "\u202A", "Mila\u202E", "\u2066", "\u2069"})
    EXPECT_TRUE(HasSteeringSigns(steers)) << steers;
}

TEST(Modules, WhatCantBeReadIsLeftOut) {
  const auto answer = ProtocolDeserializer::Deserialize<GameOverResponseData>(
      R"({"Modules": {"Inbox": {"Type": "Inbox", "Enabled": true, "State": {"Messages": []}},
                      "Dragons": {"Type": "Inbox"},
                      "RateUs": {"Type": "RateUs", "Enabled": []},
                      "TrophyRoad": {"State": {}}},
          "unknown": 1})");
  ASSERT_TRUE(answer.Modules);
  // Inbox alone is left: Dragons carries the Type of Inbox, RateUs has an array as its flag, and
  // TrophyRoad has no Type. None of them fails the whole answer.
  ASSERT_EQ(answer.Modules->size(), 1u);
  const ModuleProtocol& inbox = answer.Modules->At(ModuleType::Inbox);
  EXPECT_EQ(inbox.IsEnabled, true);
  EXPECT_TRUE(inbox.StateToken);
  EXPECT_FALSE(inbox.ConfigToken);
  EXPECT_FALSE(ProtocolDeserializer::Deserialize<GameOverResponseData>("{}").Modules);
}

TEST(TrophyRoad, GoesOnWithItsPattern) {
  TrophyRoadStateProtocol road;
  road.RewardTrack.emplace();
  for (int threshold : {100, 250, 450})
    road.RewardTrack->Milestones.push_back({.Threshold = threshold});
  road.RewardTrack->CycleIndex = 2;
  for (int step : {100, 200}) road.RewardPattern.push_back({.Threshold = step});
  road.Init();
  // A second Init must leave the same thresholds.
  road.Init();
  // Three given milestones, then two rounds of the pattern's steps: 450 + 100 = 550, + 200 = 750,
  // + 100 = 850, + 200 = 1050.
  const std::vector<int> thresholds = {100, 250, 450, 550, 750, 850, 1050};
  for (int i = 0; i < int(thresholds.size()); ++i) {
    const auto milestone = road.GetMilestone(i);
    ASSERT_TRUE(milestone);
    EXPECT_EQ(milestone->Threshold, thresholds[size_t(i)]);
    EXPECT_EQ(milestone->Size, i == 0 ? 100 : thresholds[size_t(i)] - thresholds[size_t(i) - 1]);
    EXPECT_EQ(road.GetMilestoneIndex(milestone->Threshold), i);
    // One trophy short of a threshold still belongs to the milestone before; at 99 that is -1, for
    // none reached.
    EXPECT_EQ(road.GetMilestoneIndex(milestone->Threshold - 1), i - 1);
  }
  EXPECT_FALSE(road.GetMilestone(-1));
}

TEST(TrophyRoad, OneWithoutAPatternEnds) {
  TrophyRoadStateProtocol road;
  road.RewardTrack.emplace().Milestones = {{.Threshold = 10}};
  road.RewardTrack->CycleIndex = 1;
  road.Init();
  EXPECT_FALSE(road.GetMilestone(1));
  EXPECT_EQ(road.GetMilestoneIndex(500), 0);
}

// Else a client would count for minutes.
TEST(TrophyRoad, IsBoundedWhateverAnAnswerSays) {
  constexpr int32_t most = std::numeric_limits<int32_t>::max();
  TrophyRoadStateProtocol road;
  road.RewardTrack = TrophyRoadProgress{.CycleIndex = most, .Progress = most};
  road.RewardTrack->Milestones = {{.Threshold = -most}, {.Threshold = most}};
  road.RewardPattern = {{.Threshold = most}, {.Threshold = most}, {.Threshold = -most}};
  road.Init();
  EXPECT_EQ(road.GetTrophiesToNextLeague(0), std::nullopt);
  EXPECT_LE(road.GetMilestoneIndex(road.Progress()), 5);
  // Two milestones and a pattern of three put index 9 in the third round, where sums that wrapped
  // around in int32_t could be negative.
  EXPECT_GT(road.GetMilestone(9)->Threshold, 0);
}

TEST(TrophyRoad, SeedsComeFromTheRoomsName) {
  // The constant is above the int32_t maximum, so the cast gives the negative number with the same
  // bits.
  EXPECT_EQ(LegacyModulesData::ComputeSeed(""), static_cast<int32_t>(0xD98C1DD4));
}

TEST(Properties, KeepTheirTypes) {
  TrophyRoadMatchmakingModel model;
  model.MMR = 1000;
  model.Bracket = 4;
  RoomEvent sent{.Kind = RoomEventKind::RoomChanged, .Properties = model.CustomRoomProperties()};
  sent.Properties["START"] = true;
  sent.Properties["MAP"] = "score";
  const auto got =
      ProtocolDeserializer::Deserialize<RoomEvent>(ProtocolDeserializer::Serialize(sent));
  EXPECT_EQ(got.Properties, sent.Properties);
  EXPECT_EQ(Get<float>(got.Properties, "C0"), 1000.0f);
  EXPECT_EQ(Get<int32_t>(got.Properties, "C5"), 4);
  // The whole number assigned to MMR travels as a float, and Get converts nothing: only the exact
  // type will do.
  EXPECT_THROW(Get<int32_t>(got.Properties, "C0"), base::Error);
}

}  // namespace
}  // namespace protocol
