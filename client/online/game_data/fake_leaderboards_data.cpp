/*
 * Makes leaderboards of invented players. GetEntries produces a run of ranks, and the two public
 * boards are put together from such runs, the weekly one with reward rows added.
 */
#include "client/online/game_data/fake_leaderboards_data.h"

#include "client/core/util/name_generator.h"

namespace client {

using namespace protocol;

namespace {

// Ranks 1 to 3 hold no entry of the player, since 0 matches no rank. Nearby are the 77 ranks from
// 4 to 80, with the player at 40.
TrophyRoadLeaderboard WithPlayers() {
  TrophyRoadLeaderboard board;
  board.State.TopPlayers = FakeLeaderboardsData::GetEntries(1, 3, 0);
  board.State.NearbyPlayers = FakeLeaderboardsData::GetEntries(4, 80, 40);
  return board;
}

TrophyRoadLeaderboard WithRewards() {
  TrophyRoadLeaderboard board = WithPlayers();
  board.State.TrophiesToNextReward = 666;
  // A row is for a rank or for a percentile. An empty rank never equals 2, so percentile rows are
  // not the player's.
  const auto row = [&](std::optional<int32_t> rank, std::optional<int32_t> percentile) {
    board.State.SeasonRewards.Rows.push_back(
        {.Percentile = percentile,
         .Rank = rank,
         .Claimable = Claimable{"1", "", {std::make_shared<CoinsReward>(100)}},
         .IsMine = rank == 2});
  };
  row(1, {});
  row(2, {});
  row(3, {});
  row({}, 20);
  row({}, 100);
  return board;
}

}  // namespace

std::vector<LeaderboardEntry> FakeLeaderboardsData::GetEntries(int32_t fromRank, int32_t toRank,
                                                               int32_t myIndex) {
  const NameGenerator names;
  std::vector<LeaderboardEntry> entries;
  // Both ends count; a `toRank` below `fromRank` gives an empty list.
  for (int32_t rank = fromRank; rank <= toRank; ++rank)
    entries.push_back({rank, rank * 10, "Bomb1", names.GenerateName(), rank == myIndex});
  return entries;
}

const TrophyRoadLeaderboard& FakeLeaderboardsData::TrophyRoadLeaderboardAllTime() {
  // Built at the first call and then kept, so the generated names do not change between calls.
  static const TrophyRoadLeaderboard board = WithPlayers();
  return board;
}
const TrophyRoadLeaderboard& FakeLeaderboardsData::TrophyRoadLeaderboardWeekly() {
  static const TrophyRoadLeaderboard board = WithRewards();
  return board;
}

}  // namespace client
