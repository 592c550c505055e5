#pragma once

#include "protocol/leaderboard.h"

namespace client {

// Rankings of made-up players.
struct FakeLeaderboardsData {
  static const protocol::TrophyRoadLeaderboard& TrophyRoadLeaderboardAllTime();
  static const protocol::TrophyRoadLeaderboard& TrophyRoadLeaderboardWeekly();

  // `myIndex`: the rank of the player; 0 for none.
  static std::vector<protocol::LeaderboardEntry> GetEntries(int32_t fromRank, int32_t toRank,
                                                            int32_t myIndex);
};

}  // namespace client
