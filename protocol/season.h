// Seasons, and the leagues that players stand in.
#pragma once

#include <optional>

#include "protocol/reward.h"

namespace protocol {

struct LeagueData {
  LeagueID Id = LeagueID::None;
  bool IsStarter = false;
  bool IsRanked = false;
  std::optional<Claimable> EndOfSeasonReward;

  LeagueType Type() const {
    return IsStarter ? LeagueType::Starter : IsRanked ? LeagueType::Ranked : LeagueType::Brawl;
  }
};
FIELDS(LeagueData, Id, IsStarter, IsRanked, EndOfSeasonReward)

struct SeasonState {
  int64_t StartDate = 0, EndDate = 0;  // milliseconds since 1970, UTC
  int32_t Trophies = 0;
  std::string Name;
  std::string SeasonId;
  std::optional<int32_t> Rank;
  std::optional<protocol::Claimable> Claimable;  // what its end grants
  std::optional<LeagueData> League, NextLeague;

  // None outside the ranked leagues.
  std::optional<int32_t> GetRank() const {
    return League && League->Type() == LeagueType::Ranked ? Rank : std::nullopt;
  }
  SeasonState Clone() const { return *this; }
};
FIELDS(SeasonState, StartDate, EndDate, Trophies, Name, SeasonId, Rank, Claimable, League,
       NextLeague)

}  // namespace protocol
