/*
 * Checks that configs and entity templates come out of JSON files as the code expects. A test
 * writes files into a temporary folder, loads the folder as one asset directory and then looks
 * assets up by file name, so the order is Write, Load, Find. The cases cover the registration of
 * classes, the defaults of missing keys, nested and inherited fields, and components built from a
 * template.
 */
#include <gtest/gtest.h>

#include "base/test_folder.h"
#include "lockstep/data/entity_template.h"
#include "simulation/rules/board.h"
#include "simulation/schema/config/bot_config.h"
#include "simulation/schema/test_match.h"

namespace simulation {
namespace {

// Owns the folder and the loaded directory for one test. GoogleTest makes a new fixture for each
// test, so files and ids don't carry over.
struct ConfigFiles : testing::Test {
  // `rest` is what stands in the file behind class and id.
  void Write(const std::string& name, const std::string& className, const std::string& rest = "") {
    // Sixteen hex digits and the closing zero.
    char id[17];
    // Counting up before use makes the first id 0000000000000001 and gives the files of a test
    // different ids, while 0 stays unused.
    std::snprintf(id, sizeof id, "%016X", ++lastId);
    // The comma is added only when there is more to come, since JSON allows none before the
    // closing brace. `rest` must therefore be bare key and value pairs, without braces of its own.
    folder.Write(name + ".json", R"({"class": ")" + className + R"(", "id": ")" + id + "\"" +
                                     (rest.empty() ? "" : ", " + rest) + "}");
  }
  // Reads what is in the folder at this moment, so files written later need another Load. That
  // replaces the directory, and references from Find shouldn't be kept across it.
  void Load() {
    assets = lockstep::AssetDirectory::Load(folder.Path(), BubbleShooter::Instance().Components());
  }
  template <class Asset>
  const Asset& Find(const char* name) {
    // The cast is to a reference, so an asset of another class throws std::bad_cast and fails the
    // test. The name is the one given to Write, without .json, and has to exist because the result
    // is dereferenced unchecked.
    return dynamic_cast<const Asset&>(*assets->FindByName(name));
  }
  // Null until Load has run.
  std::shared_ptr<const lockstep::AssetDirectory> assets;
  base::TestFolder folder;
  unsigned lastId = 0;
};

// A class that nobody registered is missed only when someone authors the first file of it.
TEST_F(ConfigFiles, MayNameEveryClass) {
  // Kept by hand beside the registrations in config.cpp, so a new config class has to be added in
  // both places. RunnableDefinition is registered elsewhere but can be named in the same way.
  const char* const classes[] = {"GameConfig",
                                 "PatternConfig",
                                 "WallConfig",
                                 "BasicGameConfig",
                                 "SkipTurnButtonConfig",
                                 "TurnBannerConfig",
                                 "ScoreObjectiveTrackerConfig",
                                 "LaserObjectiveTrackerConfig",
                                 "BattleObjectiveTrackerConfig",
                                 "MultiplierObjectiveTrackerConfig",
                                 "SoloScoreObjectiveTrackerConfig",
                                 "BotBoosterOptionsConfig",
                                 "BubbleConfigSet",
                                 "BallisticPathLut",
                                 "SpecialBubbleConfig",
                                 "StoneConfig",
                                 "AnchorConfig",
                                 "BombConfig",
                                 "ClusterBombConfig",
                                 "DadorovArarezezBombConfig",
                                 "PainterBombConfig",
                                 "PainterClusterBombConfig",
                                 "RocketLauncherConfig",
                                 "RocketProjectileBubbleConfig",
                                 "JokerConfig",
                                 "SpikedConfig",
                                 "EmitterConfig",
                                 "CollectableCyclerConfig",
                                 "BoosterFillBubbleConfig",
                                 "ExtraTimeConfig",
                                 "ExtraHealthConfig",
                                 "BasicDamageConfig",
                                 "MultiplierBubbleConfig",
                                 "DetonatorConfig",
                                 "BubblesChangerBubbleConfig",
                                 "VadozedUzerororuBubbleConfig",
                                 "GizmoBubbleConfig",
                                 "SmashBubbleConfig",
                                 "GunnerBubbleConfig",
                                 "GunnerJokerConfig",
                                 "DadorovArarezezBubbleConfig",
                                 "EngineerBubbleConfig",
                                 "BoosterBehaviourStaticConfig",
                                 "BoosterPowerConfig",
                                 "RuntimeBoosterConfig",
                                 "VadozedUzerororuUltimateConfig",
                                 "VizodOUltimateConfig",
                                 "GizmoUltimateConfig",
                                 "SmashUltimateConfig",
                                 "GunnerUltimateConfig",
                                 "DadorovArarezezUltimateConfig",
                                 "EngineerUltimateConfig",
                                 "DuvadovizAIConfig",
                                 "VizodOAIConfig",
                                 "GizmoAIConfig",
                                 "SmashAIConfig",
                                 "DadorovArarezezAIConfig",
                                 "LaserKnickKnackConfig",
                                 "ScissorsKnickKnackConfig",
                                 "AiBotConfig",
                                 "RunnableDefinition"};
  // File and class share a name here, which is why the lookups below can use the class name.
  for (const std::string name : classes) Write(name, name);
  Load();
  // One asset per file: a file dropped on loading would make the count too small.
  EXPECT_EQ(assets->All().size(), std::size(classes));

  // What a file doesn't say has its usual value.
  EXPECT_EQ(Find<GameConfig>("GameConfig").Turns.StartingPlayer, -1);
  EXPECT_EQ(Find<AiBotConfig>("AiBotConfig").UnlockedBoosters,
            std::vector{BoosterType::BouncingBooster});
  const auto& misses = Find<DadorovArarezezAIConfig>("DadorovArarezezAIConfig");
  // 0.1 * 65536 is 6553.6, and the fraction is cut and not rounded. Pinning raw values catches a
  // change of a single unit, which a comparison of decimals could hide.
  EXPECT_EQ(misses.MinMissChance.Raw, 6553);
  EXPECT_EQ(misses.MaxMissChance.Raw, 58977);
  const auto& changer = Find<BubblesChangerBubbleConfig>("BubblesChangerBubbleConfig");
  EXPECT_EQ(changer.ChangeToType, BubbleType::Joker);
  EXPECT_EQ(changer.FlightAcceleration.Raw, 655);
}

TEST_F(ConfigFiles, HoldABotsCharacter) {
  // Enum values may be given by name or by number, even in one list; the 0 comes back as Exploder.
  // ShotMaxAimOffset mixes keys of the range and of its derived struct in one object.
  Write("bot", "AiBotConfig", R"("UnlockedBoosters": ["Gunner", 0],
    "ShotMaxAimOffset": {"Min": 0.5, "Max": 2, "Curve": [[0, 0], [1, 1]], "DownscaleAmount": 0.25},
    "BubblesAddedWeight": [{"BubbleType": "Joker", "Weight": 7}])");
  Load();
  const AiBotConfig& bot = Find<AiBotConfig>("bot");
  EXPECT_EQ(bot.UnlockedBoosters, (std::vector{BoosterType::Gunner, BoosterType::Exploder}));
  // The curve is a straight line from 0 to 1, so the middle lies at 0.5 + (2 - 0.5) * 0.5 = 1.25.
  EXPECT_EQ(bot.ShotMaxAimOffset.GetAtT(0.5_fp), 1.25_fp);
  EXPECT_EQ(bot.ShotMaxAimOffset.DownscaleAmount, 0.25_fp);
  EXPECT_EQ(bot.BubblesAddedWeight[0].BubbleType, BubbleType::Joker);
}

TEST_F(ConfigFiles, MakeEntities) {
  // Entity numbers in a template are local to it: 1 turns into the entity being made, as the
  // checks on Bubble and BubbleBoard show. In a union, Field picks the active member by name.
  Write("thing", "EntityTemplate", R"("Components": [
    {"class": "Bubble", "entity": 1},
    {"class": "BubbleBoard", "Bubbles": [1, 0], "InjectionChances": []},
    {"class": "SyncedAnimation", "AnimationName": "jump", "Time": {}},
    {"class": "GameInputState", "InputCommand": "Tap",
     "AimData": {"Field": "AIMANGLEINPUTDATA", "AimAngleInputData": {"IsAiming": true, "Angle": 1.5}},
     "InputCommandData": {"Field": ""}}])");
  Load();
  // The template comes from the files above, but the entity needs a running match for its frame,
  // where lists such as the board's bubbles are stored.
  TestMatch match;
  Frame& f = match.Begin();
  const EntityHandle thing = lockstep::Create(f, Find<lockstep::EntityTemplate>("thing"));

  EXPECT_EQ(f.Get<Bubble>(thing).entity, thing);
  const BubbleBoard& board = f.Get<BubbleBoard>(thing);
  EXPECT_EQ(board.Bubbles(f).Count(), 2);
  EXPECT_EQ(board.Bubbles(f)[0], thing);
  EXPECT_FALSE(board.InjectionChancesPtr.IsAllocated()) << "an empty array is no list";
  EXPECT_EQ(f.Get<SyncedAnimation>(thing).AnimationName.ToString(), "jump");
  GameInputState& input = f.Get<GameInputState>(thing);
  // An assertion that ends the test, because the next line reads the member that this one shows to
  // be active.
  ASSERT_EQ(input.AimData.Field(), AimData::AIMANGLEINPUTDATA);
  EXPECT_EQ(input.AimData.AimAngleInputData().Angle, 1.5_fp);
  // An empty Field name selects no member, which reads back as 0.
  EXPECT_EQ(input.InputCommandData.Field(), 0);
}

}  // namespace
}  // namespace simulation
