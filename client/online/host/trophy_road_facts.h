#pragma once

#include <optional>
#include <string>

#include "client/names.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "protocol/trophy_road.h"

namespace client {

// What reports say of the player's trophy road; none and empty where there is no road.
struct TrophyRoadFacts {
  std::string MapId;
  std::optional<std::string> BracketId, SeasonId;
  std::optional<client::OnFire> OnFire;

  explicit TrophyRoadFacts(const IDynamicGameData& data) {
    const auto modules = data.ModulesData();
    if (!modules || !modules->TrophyRoad) return;
    const TrophyRoadStateProtocol& road = *modules->TrophyRoad;
    MapId = modules->GetMatchmakingMapId();
    if (road.Matchmaking) BracketId = road.Matchmaking->BracketId;
    if (road.ActiveSeason) SeasonId = road.ActiveSeason->SeasonId;
    if (road.OnFire) OnFire = *road.OnFire;
  }
};

}  // namespace client
