// What stands in the catalogue of bubbles, and what the match asks of it.
#include <gtest/gtest.h>

#include "client/match/effects/celebration_effect_config.h"
#include "client/match/per_bubble_config.h"
#include "client/match/played_match_test.h"
#include "engine/effects/animator.h"
#include "engine/scene/instantiate.h"
#include "simulation/schema/config/bubble_config.h"

namespace client {
namespace {

// Walks the simulation's own list of bubbles and holds the client's catalogue against it, so a
// type added to the one and not to the other fails here, under its name.
TEST(Catalogue, HasAllThatAMatchMayShow) {
  PlayedMatch match;
  const BubbleSet& set = match.catalogue.BubbleSet();
  const auto* types =
      dynamic_cast<const simulation::BubbleConfigSet*>(MatchAssets()->FindByName("Bubbles"));
  ASSERT_TRUE(types);
  for (const simulation::BubbleConfig& type : types->BubbleConfigs) {
    SCOPED_TRACE(base::NameOf(type.Type));
    const BubbleConfig* shown = set.BubbleDef(type.Type);
    ASSERT_TRUE(shown);
    const bool isColored = simulation::BubbleHelper::IsColoredBubbleType(type.Type);
    EXPECT_EQ(shown->Prefabs.size(), isColored ? 4u : 1u);
    EXPECT_EQ(shown->InvertDominantColor, isColored);
    EXPECT_EQ(shown->LaunchType, type.LaunchType);
    // What a launched type needs on top: a ballistic one its spline animation, and each one that
    // launches at all a controller for the launcher.
    if (type.LaunchType == simulation::LaunchType::Ballistic) {
      EXPECT_TRUE(shown->BoosterSplineAnimation);
    }
    if (type.LaunchType != simulation::LaunchType::None) {
      EXPECT_TRUE(shown->LauncherControllerPrefab);
    }
  }
  // Comes last, as it empties the catalogue. The reference taken at the start sees the same set,
  // whose lookups must now come back empty.
  match.catalogue.BubbleSet().UnloadBubblesConfig();
  EXPECT_FALSE(set.BubbleDef(BubbleType::Normal));
  EXPECT_FALSE(set.Effect(BubbleType::Normal, EffectSlot::Death));
}

// One template is drawn at random for each booster and occasion, so a run doesn't try them all;
// the failure message tells which one it was.
TEST(Catalogue, WhoWinsDancesAndWhoLosesSulks) {
  PlayedMatch match;
  for (int booster = 0; booster < simulation::BoosterTypeCount; ++booster)
    for (const auto& [type, state] :
         {std::pair{CatwalkType::Win, "Victory"}, std::pair{CatwalkType::Lose, "Defeat"}}) {
      const std::string name = match.catalogue.BubbleSet()
                                   .BoosterPreviewConfig(static_cast<BoosterType>(booster))
                                   .CatwalkCollection.GetRandom(type);
      const SceneObject& shown = Instantiate(Resources::Load<SceneObject>("Catwalk/" + name));
      // The animator's state is read after three frames have run, not straight after the template
      // is made.
      match.Frames(3);
      EXPECT_EQ(shown.FindInChildren<engine::Animator>()->State(), state) << name;
    }
}

TEST(Catalogue, KnowsTheColorOfABubble) {
  PlayedMatch match;
  match.Start();
  // Get reads the frame to tell the local player from the remote one, so the players must be set
  // up first.
  ASSERT_TRUE(match.Until([&] { return match.F().Global().PlayersInitialized; }));
  struct Names : BasePerBubbleColorConfig<std::string> {
    std::string RemotePlayer() const override { return "remote"; }
    std::string LocalPlayer() const override { return "local"; }
    std::string Green() const override { return "green"; }
    std::string Yellow() const override { return "yellow"; }
    std::string Purple() const override { return "purple"; }
    std::string Invalid() const override { return "invalid"; }
    std::string Joker() const override { return "joker"; }
  } names;
  // Subtypes 0 to 3 name the two players and then the colors, and 4 is past the last. The Joker
  // has a name of its own though its subtype is 1, while GunnerJoker and Bomb are invalid even
  // with subtypes that would suit a Normal bubble.
  const struct {
    BubbleType Type;
    uint8_t SubType;
    const char* Name;
  } cases[] = {{BubbleType::Normal, 0, "remote"},       {BubbleType::Normal, 1, "local"},
               {BubbleType::ExtraMove, 2, "green"},     {BubbleType::ColorChanger, 3, "yellow"},
               {BubbleType::Normal, 4, "invalid"},      {BubbleType::Joker, 1, "joker"},
               {BubbleType::GunnerJoker, 0, "invalid"}, {BubbleType::Bomb, 1, "invalid"}};
  for (const auto& one : cases)
    EXPECT_EQ(names.Get(match.F(), one.Type, one.SubType), one.Name) << base::NameOf(one.Type);
  // An index off the board gives the invalid name and doesn't fail.
  EXPECT_EQ(names.GetFromBubbleOnBoard(match.F(), -1), "invalid");
}

TEST(Catalogue, CelebratesTheBestThatAMoveIsWorth) {
  PlayedMatch match;
  match.Start();
  ASSERT_TRUE(match.Until([&] { return match.F().Global().PlayersInitialized; }));
  const auto config = Resources::Load<CelebrationEffectConfig>("effects/celebrations");
  // Gives the path of the effect that a move with these statistics earns, or an empty one where it
  // earns none.
  const auto pathOf = [&](int score, std::vector<BubbleType> bubbles, bool usedBooster) {
    simulation::MoveStatisticsState stats;
    stats.score = score;
    stats.boosterUsed = usedBooster;
    // The list is allocated from the frame and the statistics only point to it, so it is freed by
    // hand, and not before the config has read it.
    auto list = match.F().AllocateList(stats.bubbleTypesPtr);
    for (const BubbleType type : bubbles) list.Add(type);
    const auto [effect, offset] = config->GetRandomCelebrationEffect(stats);
    match.F().FreeList(stats.bubbleTypesPtr);
    return Resources::PathOf(effect.Get());
  };
  constexpr BubbleType Fill = BubbleType::BoosterFill, Bomb = BubbleType::Bomb;
  // 49 points fall one short of the lowest mark, and a Bomb beside a Normal bubble adds nothing;
  // 50 points are enough for the first effect.
  EXPECT_EQ(pathOf(49, {Bomb, BubbleType::Normal}, false), "");
  EXPECT_EQ(pathOf(50, {}, false), "effects/celebrate_good");
  EXPECT_EQ(pathOf(250, {}, false), "effects/celebrate_superb");
  // The Bomb with two fills earns its effect without a single point, but the same bubbles earn
  // nothing once a booster was used.
  EXPECT_EQ(pathOf(0, {Bomb, Fill, Fill}, false), "effects/celebrate_great");
  EXPECT_EQ(pathOf(0, {Bomb, Fill, Fill}, true), "");
}

}  // namespace
}  // namespace client
