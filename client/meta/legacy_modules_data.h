// Where the player stands on the trophy road. Field names are those of the backend's JSON.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "client/meta/league_id.h"

namespace client {

struct LeagueData {
  LeagueID Id = LeagueID::None;
};
FIELDS(LeagueData, Id)

struct SeasonState {
  std::string SeasonId;
  std::string Name;
  std::optional<int32_t> Rank;
  std::optional<LeagueData> League;
};
FIELDS(SeasonState, SeasonId, Name, Rank, League)

struct MatchmakingModel {
  std::string MapId;
  std::string BracketId;
};
FIELDS(MatchmakingModel, MapId, BracketId)

// A row of victories.
struct OnFire {
  int32_t Wins = 0;
  int64_t EndsAt = 0;  // milliseconds since 1970, UTC
};
FIELDS(OnFire, Wins, EndsAt)

struct TrophyRoadStateProtocol {
  int32_t LifetimeTrophies = 0;
  std::optional<SeasonState> ActiveSeason;
  std::optional<MatchmakingModel> Matchmaking;
  std::optional<client::OnFire> OnFire;
};
FIELDS(TrophyRoadStateProtocol, LifetimeTrophies, ActiveSeason, Matchmaking, OnFire)

class LegacyModulesData {
 public:
  std::shared_ptr<TrophyRoadStateProtocol> TrophyRoad;

  // Empty where there is no map.
  std::string GetMatchmakingMapId() const {
    return TrophyRoad && TrophyRoad->Matchmaking ? TrophyRoad->Matchmaking->MapId : "";
  }
};

}  // namespace client
