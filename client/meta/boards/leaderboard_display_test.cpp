/*
 * Opens the leaderboards screen and answers its requests by hand: data.Boards collects what the
 * board has asked for, and a test calls OnResult or OnFailure on an entry to play the reply. The
 * number of entries shows whether the board asked again, and the objects in the scene show what
 * came of the answer.
 */
#include "client/meta/boards/leaderboard_display.h"

#include "client/meta/boards/leaderboard_entry_view.h"
#include "client/meta/boards/leaderboards_screen.h"
#include "client/meta/meta_test.h"
#include "client/presentation/buttons/default_button.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

class LeaderboardTest : public MetaTest {
 protected:
  // Other tests leave the wall clock at 1970, when no board is due yet.
  LeaderboardTest() { Time::SetUtc(1'767'268'800'000); }
};

TEST_F(LeaderboardTest, ShowsTheBestAndThoseAroundThePlayerOnce) {
  auto& screen =
      Instantiate(*Resources::Load<LeaderboardsScreen>("ui/screens/leaderboards"), &canvas);
  // The first frame starts the screen, which calls Init on its active board and so makes the first
  // request.
  Frames(1);
  auto& board = *screen.Object().FindInChildren<LeaderboardDisplay>();
  ASSERT_EQ(data.Boards.size(), 1u);
  board.Init();  // it is on its way
  EXPECT_EQ(data.Boards.size(), 1u);

  LeaderboardData ranks;
  auto& state = ranks.Modules.TrophyRoad.State;
  for (int rank = 1; rank <= 5; ++rank)
    state.TopPlayers.push_back({.Rank = rank, .DisplayName = "top"});
  // Ranks 2 to 5 are in both lists, so that rows would appear twice if the board didn't sort them
  // out.
  for (int rank = 2; rank <= 6; ++rank)
    state.NearbyPlayers.push_back({.Rank = rank, .DisplayName = "<b>near</b>", .IsMe = rank == 5});
  data.Boards[0].OnResult(ranks);
  std::string names;
  for (const auto* entry : board.Object().FindAllInChildren<LeaderboardEntryView>())
    names += entry->Object().FindByPath("Container/RankIcon/Rank")->Find<Label>()->Text();
  // The upper list keeps 1, 2 and 3; the lower one loses 2 and 3 and shows 4, 5 and 6.
  EXPECT_EQ(names, "123456");
  board.Init();  // nobody changes places that fast
  EXPECT_EQ(data.Boards.size(), 1u);
}

TEST_F(LeaderboardTest, ScrollsToThePlayer) {
  auto& screen =
      Instantiate(*Resources::Load<LeaderboardsScreen>("ui/screens/leaderboards"), &canvas);
  Frames(1);
  LeaderboardData ranks;
  // Forty rows from rank 10 on, so rank 30, the player, is the row at index 20. None is in the
  // best three, so all of them stay.
  for (int rank = 10; rank < 50; ++rank)
    ranks.Modules.TrophyRoad.State.NearbyPlayers.push_back({.Rank = rank, .IsMe = rank == 30});
  data.Boards.at(0).OnResult(ranks);
  // The board scrolls a frame after the rows are made, so the place can't be checked at once.
  Frames(3);
  auto& board = *screen.Object().FindInChildren<LeaderboardDisplay>();
  const auto rows = board.Object().FindAllInChildren<LeaderboardEntryView>();
  const auto& view = dynamic_cast<UiObject&>(*board.Object().FindByPath("Players/Results"));
  EXPECT_NEAR(view.FromWorld(rows.at(20)->Rect().WorldPosition()).Y, 0, 1);
}

TEST_F(LeaderboardTest, OnlyABoardWithRewardsShowsThem) {
  auto& screen =
      Instantiate(*Resources::Load<LeaderboardsScreen>("ui/screens/leaderboards"), &canvas);
  Frames(1);
  auto& board = *screen.Object().FindInChildren<LeaderboardDisplay>();
  auto& rewards = *board.Object().FindByPath("Rewards");
  LeaderboardData ranks;
  // Given directly, without answering the request that the screen made; a result would take the
  // same path.
  board.BindToData(ranks);
  EXPECT_FALSE(rewards.IsActive());
  ranks.Modules.TrophyRoad.State.SeasonRewards.Rows.push_back({.Rank = 1});
  board.BindToData(ranks);
  ASSERT_TRUE(rewards.IsActive());
  // Goes through the button in the prefab, so its wiring to ShowRewards is tested as well.
  rewards.FindInChildren<DefaultButton>()->ClickAction.Raise();
  EXPECT_EQ(screens.Shown, std::vector{ScreenType::TreasureScreen});
}

// By itself after a while, and at once for another look. The loading sign stays until something is there.
TEST_F(LeaderboardTest, AsksAgainAfterAFailure) {
  auto& screen =
      Instantiate(*Resources::Load<LeaderboardsScreen>("ui/screens/leaderboards"), &canvas);
  Frames(1);
  auto& board = *screen.Object().FindInChildren<LeaderboardDisplay>();
  const auto* loading = board.Object().FindByPath("Players/Loading")->Find<CanvasGroup>();
  data.Boards.at(0).OnFailure();
  // Still nothing after 450 frames, but a second request by 550: the wait before asking again must
  // end between the two.
  Frames(9 * 50);
  EXPECT_EQ(data.Boards.size(), 1u);
  EXPECT_EQ(loading->Alpha(), 1);
  Frames(2 * 50);
  ASSERT_EQ(data.Boards.size(), 2u);
  data.Boards[1].OnFailure();
  // A failure resets the time of the last look, so this one asks at once, without the usual wait.
  board.Init();
  ASSERT_EQ(data.Boards.size(), 3u);
  data.Boards[2].OnResult({});
  // Longer than the wait after a failure. The try that was due after the second failure must not
  // come once a result is there.
  Frames(11 * 50);
  EXPECT_EQ(data.Boards.size(), 3u);
  EXPECT_EQ(loading->Alpha(), 0);
}

}  // namespace
}  // namespace client
