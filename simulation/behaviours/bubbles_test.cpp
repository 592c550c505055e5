// What special bubbles do when something happens beside them.
#include "simulation/behaviours/registry.h"
#include "simulation/behaviours/rockets.h"
#include "simulation/play/table_test_support.h"
#include "simulation/rules/bubble_helper.h"

namespace simulation {
namespace {

using behaviours::BubbleBehaviorManager;

// 65536 raw units make 1, so this is about 1.5708, a quarter turn in radians.
constexpr FixedPoint Up = FixedPoint::FromRaw(102944);

// Hits a cell directly, without a shot, on behalf of a bubble of type None. The cell must be
// occupied, as the result of At is dereferenced.
void Hit(Table& table, int x, int y) {
  Bubble nobody;
  nobody.Type = BubbleType::None;
  BubbleHelper::HitSingleBubble(table.F(), nobody, *table.At(x, y));
}

TEST(Bubbles, ABombTakesItsNeighboursAndNoMore) {
  Table table("score");
  table.Draw({"b b y b y b y b y b b", " b y b y b y b y b b", "b b y b y * y b y b b",
              " b y b y b y b y b b", "b b y b y b y b y b b"},
             {{'*', BubbleType::Bomb}});
  Hit(table, 5, 2);
  EXPECT_TRUE(table.At(5, 2)) << "it has a fuse";
  // The fuse has to burn down within these 13 ticks.
  for (int tick = 0; tick < 13; ++tick) table.Step();
  EXPECT_FALSE(table.At(5, 2));
  // The six cells that touch (5, 2): two in its own row, and columns 4 and 5 in the shorter rows
  // above and below.
  for (const auto& [x, y] : {std::pair{4, 2}, {6, 2}, {4, 1}, {5, 1}, {4, 3}, {5, 3}})
    EXPECT_FALSE(table.At(x, y)) << x << ", " << y;
  // This cell and the next one lie two steps away, just outside a radius of one.
  EXPECT_TRUE(table.At(3, 2));
  EXPECT_TRUE(table.At(5, 0));
}

TEST(Bubbles, AStoneBreaksAtTheSecondHit) {
  Table table("battle");
  table.Draw({"b # b"}, {{'#', BubbleType::Stone}});
  Hit(table, 1, 0);
  EXPECT_TRUE(table.At(1, 0));
  Hit(table, 1, 0);
  EXPECT_FALSE(table.At(1, 0));
}

TEST(Bubbles, AJokerMatchesAnyColour) {
  Table table("score");
  const int seat = table.ActiveSeat();
  table.Draw({"b b b b ? r b y b y b"}, {{'?', BubbleType::Joker}});
  table.Shoot(0, Up);
  table.RunUntilWaiting();
  EXPECT_EQ(table.Heard[EventMatch::Id], 1);
  EXPECT_EQ(table.Score(seat), 9);
}

// Painters, patterns and alternations may put these on the board without what their makers give them.
TEST(Bubbles, ThoseWithoutAnOwnerStayWhatTheyAre) {
  Table table("score");
  table.Draw({"V v c D b"}, {{'V', BubbleType::VizodOJoker},
                             {'v', BubbleType::VizodOBlock},
                             {'c', BubbleType::ColorChanger},
                             {'D', BubbleType::DadorovArarezezBomb}});
  // Covers the four special bubbles and leaves out the plain one at index 4. The bubble is looked
  // up anew by its index after each hook, since a hook may put another in its place.
  for (int index = 0; index < 4; ++index) {
    Bubble* bubble = table.Board().Get(table.F(), index);
    const BubbleType type = bubble->Type;
    const auto& behaviour = BubbleBehaviorManager::Get(type);
    behaviour.OnTurnStart(table.F(), *bubble);
    behaviour.OnMoveEnd(table.F(), *table.Board().Get(table.F(), index), index);
    EXPECT_EQ(table.Board().Get(table.F(), index)->Type, type);
  }
  // The last of the four is also hit, and the table has to come to rest without an owner for it.
  Hit(table, 3, 0);
  table.RunUntilWaiting();
}

TEST(Bubbles, ACyclerDiesAsWhatItShowsAlsoWithoutAnActivePlayer) {
  Table table("multiplier");
  table.Draw({"O b"}, {{'O', BubbleType::CollectableCycler}});
  table.F().SetActivePlayer({});
  Hit(table, 0, 0);
  EXPECT_FALSE(table.At(0, 0));
}

TEST(Bubbles, ADetonatorHitsItsTargetsOneAfterAnother) {
  Table table("laser");
  table.Draw({"Z b b T b b T b b T b"},
             {{'Z', BubbleType::Detonator}, {'T', BubbleType::ExtraTime}});
  Hit(table, 0, 0);
  // The detonator itself goes with the hit; its targets follow in later ticks.
  EXPECT_FALSE(table.At(0, 0));
  std::vector<int> left;
  for (int tick = 0; tick < 120; ++tick) {
    table.Step();
    const int count = table.CountOf(BubbleType::ExtraTime);
    // Notes the count when it changes, so 3 3 2 2 1 0 becomes 3 2 1 0. Two targets that went in
    // the same tick would leave a gap in the list and fail the test.
    if (left.empty() || left.back() != count) left.push_back(count);
  }
  EXPECT_EQ(left, (std::vector{3, 2, 1, 0}));
}

TEST(Bubbles, ARocketFliesAsItsLauncherPoints) {
  Table table("laser");
  table.Draw({"b b b b b b b b b b b", " . . . . . . . . . ."});
  // To the left, along the row.
  BubbleBuilder::New()
      .SetType(BubbleType::RocketLauncher)
      .SetStartingBoardIndex(table.Board().GetIndex(9, 0))
      .SetAngle(Up * 2)
      .Build(table.F());
  // The launcher sits in column 9 and points left, so column 10 lies behind it and must survive.
  Hit(table, 9, 0);
  for (int tick = 0; tick < 90; ++tick) table.Step();
  EXPECT_FALSE(table.At(8, 0));
  EXPECT_FALSE(table.At(6, 0));
  EXPECT_TRUE(table.At(1, 0)) << "it stops after four";
  EXPECT_TRUE(table.At(10, 0));
}

// Each pattern is followed by its mirror image.
TEST(Bubbles, InMirroredPatternsRocketsFlyAsInAMirror) {
  // Keeps the order of groups and types, because the launchers of a pattern and of its mirror
  // image are compared by position.
  const auto launchersOf = [](const PatternConfig& pattern) {
    std::vector<BubbleTypeDefinition> found;
    for (const GroupOptions& group : pattern.Groups)
      for (const BubbleTypeDefinition& one : group.Types)
        if (one.Type == BubbleType::RocketLauncher ||
            one.Type == BubbleType::RotatingRocketLauncher)
          found.push_back(one);
    return found;
  };
  for (const std::string mode : {"score", "laser"}) {
    Table table(mode);
    Frame& f = table.F();
    // Creates a rocket, reads its direction and destroys it at once, so that the next call finds
    // just its own. A raw step of 1143 is about 0.01744, one degree in radians, so
    // StartingRotation counts in degrees here.
    const auto flightFrom = [&](const BubbleTypeDefinition& launcher) {
      const auto* config = f.BasicGameConfig().FindConfig<RocketLauncherConfig>(f, launcher.Type);
      behaviours::RocketLauncher::CreateProjectile(
          f, false, *config, 0, FixedPoint::FromRaw(1143) * launcher.StartingRotation);
      FixedVector2 way;
      f.ForEach<RocketProjectile>([&](EntityHandle rocket, RocketProjectile&) {
        way = f.Get<Pose2D>(rocket).Forward();
        f.Destroy(rocket);
      });
      return way;
    };
    int compared = 0;
    const PatternsList& patterns = f.GameDataCache().Patterns.at(0);
    // Originals sit at even indices, each with its mirror image right after it. The list must
    // therefore have an even length, and a mirror image as many launchers as its original.
    for (size_t i = 0; i < patterns.size(); i += 2) {
      const auto originals = launchersOf(*patterns[i].Config);
      const auto copies = launchersOf(*patterns[i + 1].Config);
      for (size_t n = 0; n < originals.size(); ++n, ++compared) {
        const FixedVector2 way = flightFrom(originals[n]);
        // A mirror image turns X round and keeps Y: (0.6, 0.8) becomes (-0.6, 0.8). The tolerance
        // takes up the rounding of the angles.
        EXPECT_LT(FixedVector2::Distance(flightFrom(copies[n]), {-way.X, way.Y}), 0.02_fp)
            << patterns[i].Config->Name;
      }
    }
    // Without this the test would pass in a mode whose patterns hold no launchers.
    EXPECT_GT(compared, 0) << mode;
  }
}

}  // namespace
}  // namespace simulation
