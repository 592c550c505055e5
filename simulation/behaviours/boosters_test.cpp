// Each booster, fired once: it does its work, and afterwards somebody can play on.
#include "simulation/play/leak_watch.h"
#include "simulation/play/table_test_support.h"

namespace simulation {
namespace {

constexpr int LongRow = 11;

// Six full rows in a pattern without matches.
std::vector<std::string> FullBoard() {
  // The colours come in pairs and shift by one from row to row: row 0 reads r r g g b b y y r r g,
  // row 1 starts with g g b b. Odd rows are indented and one cell shorter. Rows 0 to 6 are filled,
  // 7 to 9 stay empty strings.
  std::vector<std::string> rows;
  for (int y = 0; y < 10; ++y) {
    std::string row = y % 2 ? " " : "";
    for (int x = 0; x < LongRow - y % 2; ++x) row += std::string(1, "rgby"[(x / 2 + y) % 4]) + " ";
    rows.push_back(y < 7 ? row : "");
  }
  return rows;
}

struct Case {
  BoosterType Booster;
  int LeastPoints;
  BubbleType Leaves;  // a kind that it puts on the board; Normal for none
};

class Boosters : public testing::TestWithParam<Case> {};

TEST_P(Boosters, DoTheirWorkAndLetTheMatchGoOn) {
  const Case& expected = GetParam();
  Table table("score", expected.Booster);
  table.Draw(FullBoard());
  // Taken before the launch, because the gain is measured for the seat that fires.
  const int seat = table.ActiveSeat(), before = table.Score(seat);
  BubblesPlayer& player = table.F().ActivePlayer();
  player.ChargeBooster(table.F(), 12, true);
  // Counted before the booster is loaded, so that the comparison at the end covers loading and
  // launching.
  const int tray = player.BubbleTrayCount(table.F());
  ASSERT_TRUE(player.IsBoosterFullyCharged(table.F()));

  table.Step({.InputCommand = InputCommand::SelectBooster});
  ASSERT_TRUE(player.IsBoosterLoaded(table.F()));
  Input launch{.InputCommand = InputCommand::LaunchBubble};
  const FixedVector2 target = table.Board().GetWorldCoord(table.F(), 5, 4);
  // The payload depends on the booster: a point on the board for these two, a fixed-point number
  // for the piercer, a byte for the others.
  if (expected.Booster == BoosterType::Exploder || expected.Booster == BoosterType::BubblesChanger)
    launch.InputCommandData.FPVector2Data().Value = target;
  else if (expected.Booster == BoosterType::Piercer)
    launch.InputCommandData.FPData().Value = 1.3_fp;
  else
    launch.InputCommandData.ByteData().Value = 0;
  // Aims at one cell after another while the booster works, and taps them.
  table.F().Launcher()->BallisticTarget = table.Board().GetWorldCoord(table.F(), 5, 8);
  table.Step(launch);
  // If the launch did nothing, the table would still be waiting and the loop below would not run
  // at all.
  EXPECT_FALSE(table.IsWaiting());
  int most = 0;
  // The limit turns a booster that doesn't finish into a failed assertion instead of an endless
  // loop.
  for (int tick = 0; tick < 3000 && !table.IsWaiting(); ++tick) {
    Input aim{.InputCommand = InputCommand::Tap};
    // The column moves on every 8 ticks and the row every 80: tick 100 gives column 2 in row 2.
    // After 640 ticks the sweep over rows 1 to 8 starts again.
    const FixedVector2 place =
        table.Board().GetWorldCoord(table.F(), tick / 8 % 10, 1 + tick / 80 % 8);
    aim.AimData.AimTargetInputData().Target = place;
    aim.InputCommandData.FPVector2Data().Value = place;
    table.Step(aim);
    // The peak counts, since what the booster left may be gone again when the table waits.
    most = std::max(most, table.CountOf(expected.Leaves));
  }
  ASSERT_TRUE(table.IsWaiting());
  EXPECT_GE(table.Score(seat) - before, expected.LeastPoints);
  EXPECT_TRUE(expected.Leaves == BubbleType::Normal || most > 0);
  EXPECT_EQ(player.BoosterCharge, 0);
  EXPECT_FALSE(table.F().Global().IsBoosterActiveOnBoard);
  EXPECT_EQ(table.ActiveSeat(), seat);
  EXPECT_EQ(player.BubbleTrayCount(table.F()), tray);  // a booster costs no bubble

  // A fresh row, so that the shot doesn't depend on what the booster left of the old board.
  table.Draw({"r r b b y y b b y y b"});
  table.Shoot(0, 1.5708_fp);
  EXPECT_FALSE(table.IsWaiting()) << "the next shot doesn't fly";
  table.RunUntilWaiting();
}

// The last argument names each case after its booster, which shows in a failure which one it was.
INSTANTIATE_TEST_SUITE_P(All, Boosters,
                         testing::Values(Case{BoosterType::Exploder, 20, BubbleType::Normal},
                                         Case{BoosterType::BubblesChanger, 30,
                                              BubbleType::VizodOJoker},
                                         Case{BoosterType::Piercer, 9, BubbleType::Normal},
                                         Case{BoosterType::BouncingBooster, 9, BubbleType::Normal},
                                         Case{BoosterType::Gunner, 12, BubbleType::GunnerJoker},
                                         Case{BoosterType::DadorovArarezez, 6, BubbleType::Joker},
                                         Case{BoosterType::Engineer, 18, BubbleType::Joker}),
                         [](const auto& test) { return base::NameOf(test.param.Booster); });

// Solo knows no time that could be up.
TEST(Gunner, FiresInSoloHoweverLongTheMatchHasLasted) {
  Table table("solo", BoosterType::Gunner);
  table.F().Singleton<TurnTimerState>().TurnTimer = 60 * 3600;
  table.F().ActivePlayer().ChargeBooster(table.F(), 100, true);
  table.Step({.InputCommand = InputCommand::SelectBooster});
  table.Step({.InputCommand = InputCommand::LaunchBubble});
  // Here the aim alone moves, through rows 1 to 3, and no tap is sent; the jokers have to appear
  // without one.
  for (int tick = 0; tick < 120; ++tick) {
    Input aim;
    aim.AimData.AimTargetInputData().Target =
        table.Board().GetWorldCoord(table.F(), tick / 8 % 10, 1 + tick / 40);
    table.Step(aim);
  }
  EXPECT_GT(table.CountOf(BubbleType::GunnerJoker), 0);
}

}  // namespace
}  // namespace simulation
