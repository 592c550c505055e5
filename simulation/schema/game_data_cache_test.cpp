/*
 * Changes the set-up of a `TestMatch`, begins it, and looks at the tables its cache then holds:
 * mirrored patterns, the chosen pattern set, the catalogue by type and the turn rules. Each
 * `Begin` builds the cache anew, so a test can alter the mode and begin again to compare. Two
 * tests at the end need no match: one for the banner lookup, one for the bot's random durations.
 */
#include "simulation/schema/game_data_cache.h"

#include <gtest/gtest.h>

#include "simulation/schema/config/bot_config.h"
#include "simulation/schema/test_match.h"

namespace simulation {
namespace {

struct MatchDataTest : testing::Test {
  // Width 4 unless told otherwise, so the number of entries decides how many full rows there are.
  std::shared_ptr<PatternConfig> Pattern(std::vector<int32_t> data, int width = 4) {
    auto pattern = match.Make<PatternConfig>("pattern");
    pattern->Width = width;
    pattern->Data = std::move(data);
    return pattern;
  }
  static PatternConfigWrapper Weighted(const PatternConfig& pattern, int weight = 1) {
    // Refers to the pattern by address; the caller's shared pointer is what the tests compare with
    // later.
    return {&pattern, weight};
  }
  TestMatch match;
};

TEST_F(MatchDataTest, EachPatternIsFollowedByItsMirrorImage) {
  // Row 0 is full; row 1 is a short one whose fourth entry, 7, has to stay in place.
  const auto pattern = Pattern({0, 1, -1, 2,  //
                                0, 1, 2, 7});
  pattern->Groups = {{{{BubbleType::RocketLauncher, 0, 30}, {BubbleType::Stone, 0, 30}}}};
  match.Mode->Patterns = {Weighted(*pattern, 5)};
  const PatternsList& list = match.Begin().GameDataCache().Patterns.at(0);
  ASSERT_EQ(list.size(), 2u);
  EXPECT_EQ(list[0].Config, pattern.get());
  EXPECT_EQ(list[1].Weight, 5);
  EXPECT_EQ(list[1].Config->Data, (std::vector<int32_t>{2, -1, 1, 0,  //
                                                        2, 1, 0, 7}))
      << "the last entry of a short row belongs to no cell";
  // The rocket launcher turns, 180 - 30 = 150, while the stone beside it keeps its 30.
  EXPECT_EQ(list[1].Config->Groups[0].Types[0].StartingRotation, 150);
  EXPECT_EQ(list[1].Config->Groups[0].Types[1].StartingRotation, 30);

  match.Mode->Flags.NoPatternMirroring = true;
  // Without mirroring the original stands alone.
  EXPECT_EQ(match.Begin().GameDataCache().Patterns.at(0).size(), 1u);
}

TEST_F(MatchDataTest, APatternWithoutAFullRowIsLeftOut) {
  // Three entries do not fill a row of four, and a width of 0 has no rows; the third pattern has
  // exactly one.
  match.Mode->Patterns = {Weighted(*Pattern({0, 1, 2})), Weighted(*Pattern({0}, 0)),
                          Weighted(*Pattern({0, 1, 2, 0}))};
  EXPECT_EQ(match.Begin().GameDataCache().Patterns.at(0).size(), 2u)
      << "the last one and its mirror";
}

TEST_F(MatchDataTest, OneSetOfPatternsIsChosen) {
  // Told apart by address, so the contents merely have to form a full row.
  const auto a = Pattern({0, 0, 0, 0}), b = Pattern({1, 1, 1, 1});
  match.Mode->Flags.NoPatternMirroring = true;
  match.Mode->PatternSets = {{{Weighted(*a)}}, {{Weighted(*b)}}};
  match.Mode->Flags.StartingPatternSet = 1;
  EXPECT_EQ(match.Begin().GameDataCache().Patterns.at(0)[0].Config, b.get());
  // Two sets have the indices 0 and 1, so 2 is the first one out of range; the match begins all
  // the same.
  match.Mode->Flags.StartingPatternSet = 2;
  EXPECT_TRUE(match.Begin().GameDataCache().Patterns.empty());

  match.Mode->Flags.RandomStartPatternSet = true;
  int chosenFirst = 0;
  // The seed in the set-up record is itself the loop variable, so each round begins with another
  // one.
  for (match.Config->Seed = 0; match.Config->Seed < 64; ++match.Config->Seed) {
    const auto* chosen = match.Begin().GameDataCache().Patterns.at(0)[0].Config;
    // A second match from the same record must choose alike, or two devices would play different
    // boards.
    EXPECT_EQ(match.Begin().GameDataCache().Patterns.at(0)[0].Config, chosen)
        << "same seed, same set";
    chosenFirst += chosen == a.get();
  }
  // An even choice gives about 32 of 64. The wide bounds catch a generator that ignores the seed
  // or favours one set, and with fixed seeds the result does not vary between runs.
  EXPECT_GT(chosenFirst, 16);
  EXPECT_LT(chosenFirst, 48);
}

TEST_F(MatchDataTest, TheCatalogueIsFoundByType) {
  const auto stone = match.Make<StoneConfig>("stone");
  // The normal bubble has no special configuration and the stone no priority, which leaves the
  // defaults in place.
  match.Catalogue->BubbleConfigs = {{.Type = BubbleType::Normal, .Priority = 3},
                                    {.Type = BubbleType::Stone, .Config = stone.get()}};
  const Frame& f = match.Begin();
  const GameConfigData& config = f.BasicGameConfig();
  EXPECT_EQ(config.FindConfig(f, BubbleType::Normal)->Priority, 3);
  EXPECT_EQ(config.FindConfig(f, BubbleType::Bomb), nullptr);
  EXPECT_EQ(config.FindConfig<StoneConfig>(f, BubbleType::Stone), stone.get());
  // Asking for the base class finds the same object, and asking for a sibling class, as below,
  // gives null.
  EXPECT_EQ(config.FindConfig<SpecialBubbleConfig>(f, BubbleType::Stone), stone.get());
  EXPECT_EQ(config.FindConfig<BombConfig>(f, BubbleType::Stone), nullptr);

  // The catalogue is checked while the cache is built, so the error comes out of `Begin`.
  match.Catalogue->BubbleConfigs.push_back({.Type = BubbleType::Stone});
  EXPECT_THROW(match.Begin(), base::Error) << "a type twice";
}

TEST_F(MatchDataTest, TurnRulesAreChosenByTheGlobals) {
  match.Mode->Turns.Rounds = 3;
  // One further entry makes two sets of rules: index 0 is the mode's `Turns`, index 1 this one.
  match.Mode->TurnConfigs.resize(1);
  match.Mode->TurnConfigs[0].Rounds = 9;
  const Frame& f = match.Begin();
  EXPECT_EQ(f.GameConfig().GetTurnsConfig(f).Rounds, 3);
  // Written through a const frame, which `Global()` allows; the cache is not rebuilt, the lookup
  // just takes another entry.
  f.Global().TurnConfigIndex = 1;
  EXPECT_EQ(f.GameConfig().GetTurnsConfig(f).Rounds, 9);
}

TEST(TurnBannerConfig, TheFirstBannerOfAnObjectiveCounts) {
  TurnBannerConfig banners;
  banners.Map.resize(2);
  banners.Map[0] = {ObjectiveTrackerType::Laser, AssetRefRunnableDefinition(AssetUid{4})};
  banners.Map[1] = {ObjectiveTrackerType::Laser, AssetRefRunnableDefinition(AssetUid{5})};
  // Both entries are for the same objective, so the answer shows that the search stops at the
  // first.
  EXPECT_EQ(banners.GetTurnBannerRunnable(ObjectiveTrackerType::Laser).Id, AssetUid{4});
  try {
    banners.GetTurnBannerRunnable(ObjectiveTrackerType::SoloScore);
    FAIL();
  } catch (const base::Error& error) {
    EXPECT_STREQ(error.what(),
                 "No turn banner runnable found for objective tracker type SoloScore");
  }
}

// However the range is shaped, a duration takes one draw: else two devices would part.
TEST(AiBotDurationRange, NarrowsWithTheTurnsTime) {
  AiBotDurationRange range;
  range.Min = 10;
  range.Max = 20;
  range.DownscaleDuration = 10;
  range.DownscaleAmount = 0.5_fp;
  // Equal seeds, so the three generators give the same first draw and `plain` can tell what the
  // others drew.
  FrameRandom early(7), late(7), plain(7);
  const FixedPoint draw = plain.NextFixed(0, 1);
  EXPECT_EQ(range.GetTurnAffectedRandom(early, 0), FixedPoint(10) + FixedPoint(10) * draw);
  // At 20 the turn is past the downscale duration of 10, so the full 0.5 applies and the span
  // shrinks from 10 to 5. A draw of 0.4 gives 14 early and 12 late.
  EXPECT_EQ(range.GetTurnAffectedRandom(late, 20),
            FixedPoint(10) + FixedPoint(10) * draw * FixedPoint(0.5_fp));
  // The next draws agree only if `GetTurnAffectedRandom` took exactly one.
  EXPECT_EQ(early.NextFixed(0, 1), plain.NextFixed(0, 1));
}

}  // namespace
}  // namespace simulation
