// The rankings of the trophy road. Its modules have a shape of their own, without a type.
#pragma once

#include <optional>

#include "protocol/reward.h"

namespace protocol {

struct LeaderboardEntry {
  int32_t Rank = 0;  // from 1
  int32_t Score = 0;
  std::string ProfileImage;
  std::string DisplayName;
  bool IsMe = false;
};
FIELDS(LeaderboardEntry, Rank, Score, ProfileImage, DisplayName, IsMe)

// What a place is worth at the end of the season: up to a rank, or within the best so many percent.
struct LootTableItem {
  std::optional<int32_t> Percentile, Rank;
  std::optional<protocol::Claimable> Claimable;
  bool IsMine = false;  // where the player stands now
};
FIELDS(LootTableItem, Percentile, Rank, Claimable, IsMine)

struct LootTable {
  std::vector<LootTableItem> Rows;
};
FIELDS(LootTable, Rows)

namespace Leaderboards {

struct State {
  std::vector<LeaderboardEntry> TopPlayers, NearbyPlayers;
  std::optional<int32_t> TrophiesToNextReward;
  LootTable SeasonRewards;
};
FIELDS(State, TopPlayers, NearbyPlayers, TrophiesToNextReward, SeasonRewards)

}  // namespace Leaderboards

struct TrophyRoadLeaderboard {
  Leaderboards::State State;
};
FIELDS(TrophyRoadLeaderboard, State)

struct LeaderboardModules {
  TrophyRoadLeaderboard TrophyRoad;
};
FIELDS(LeaderboardModules, TrophyRoad)

struct LeaderboardData {
  LeaderboardModules Modules;
};
FIELDS(LeaderboardData, Modules)

}  // namespace protocol
