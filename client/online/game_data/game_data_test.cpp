/*
 * Checks the shared queries on game data with hand-made records. First there are no records at
 * all, then a player and a config whose level rules are tried under each kind of run, and last the
 * reading of booster types from text.
 */
#include <gtest/gtest.h>

#include "client/online/game_data/booster_inventory.h"
#include "client/online/game_data/test_game_data.h"
#include "simulation/schema/enums.h"

namespace client {
namespace {

struct GameData : TestGameData {
  explicit GameData(client::AppRunType run = client::AppRunType::Normal) : TestGameData(run) {}
};

// Each query must give none, false, 0 or empty rather than fail. A booster nobody knows of counts
// as locked.
TEST(GameData, WithoutRecordsQueriesHaveNoAnswer) {
  const GameData data;
  EXPECT_FALSE(data.GetTutorialComplete());
  EXPECT_FALSE(data.UseStarLevels());
  EXPECT_TRUE(data.IsBoosterLocked(BoosterType::Exploder));
  EXPECT_EQ(data.GetBoosterHealth("Exploder"), 0);
  EXPECT_EQ(data.GetRandomUserAvatar(), nullptr);
  EXPECT_EQ(data.GetTitleByID(""), nullptr);
  EXPECT_TRUE(data.GetBoosterConfigs().empty());
  EXPECT_EQ(data.GetCurrentArena(), "");
}

TEST(GameData, LevelsFollowTheKindOfRun) {
  struct Case {
    AppRunType Run;
    bool IsEnabled;
    bool UsesStars;
    int32_t Level;
  };
  // A normal run follows the config's Enabled flag; the forced kinds override it in both
  // directions. Without stars the level is LegacyLevel, 1; with them it is the player's own, 2.
  for (const Case& one :
       {Case{AppRunType::Normal, false, false, 1}, Case{AppRunType::Normal, true, true, 2},
        Case{AppRunType::ForceLegacy, true, false, 1},
        Case{AppRunType::ForceStarLevels, false, true, 2}}) {
    GameData data(one.Run);
    data.User = std::make_shared<UserData>();
    // The lower-case entry is a decoy: names must match exactly, so the second entry, at level 2
    // with 42 experience, has to be found.
    data.User->inventory.boosters = {{"piercer", 1}, {"Piercer", 1, false, 2, 42}};
    data.Config = std::make_shared<Models::GameConfig>();
    BoosterConfig config{.Type = "Piercer"};
    config.PowerPerLevel = {{"1", {1, 1000, 100, 1}}, {"2", {2, 1100, 110, 1}}};
    data.Config->Boosters = {config};
    data.Config->StarLevels = StarLevels{.MaximumLevel = 3,
                                         .LegacyLevel = 1,
                                         .Levels = {{"2", {2, 42, 10}}},
                                         .Enabled = one.IsEnabled};
    EXPECT_EQ(data.UseStarLevels(), one.UsesStars);
    EXPECT_EQ(data.GetBoosterCurrentLevel(BoosterType::Piercer), one.Level);
    // Health is looked up by the level in force, so the same player has 1000 or 1100.
    EXPECT_EQ(data.GetBoosterHealth(BoosterType::Piercer), one.Level == 1 ? 1000 : 1100);

    // The experience of 42 equals what the config asks at level 2, and level 3 is still allowed.
    // This holds in legacy runs too.
    EXPECT_TRUE(data.CanUpgradeBooster("Piercer"));
    data.User->inventory.boosters[1].Experience = 43;
    EXPECT_FALSE(data.CanUpgradeBooster("Piercer")) << "only when it is just reached";
    data.User->inventory.boosters[1].Experience = 42;
    // The experience fits again, so the refusal below comes from the maximum level alone.
    data.Config->StarLevels->MaximumLevel = 2;
    EXPECT_FALSE(data.CanUpgradeBooster("Piercer"));
  }
}

TEST(GameData, OwnedBoostersAreKnownByNameAndNumber) {
  EXPECT_EQ(GetEnumType({.Type = "Piercer"}), BoosterType::Piercer);
  EXPECT_EQ(GetEnumType({.Type = "2"}), BoosterType::Piercer);
  // Wrong case, empty text, numbers without a booster and a number with trailing text all give no
  // type.
  for (const char* none : {"piercer", "", "7", "-1", "2x"})
    EXPECT_EQ(GetEnumType({.Type = none}), std::nullopt) << none;
}

}  // namespace
}  // namespace client
