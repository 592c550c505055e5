#pragma once

#include <string>

#include "protocol/game_config.h"
#include "protocol/matchmaking_model.h"

namespace client {

// Asks for rooms of players of like strength, the closest ones first: up to three statements, which
// the lobby tries in order. `roomProperties` are those of the room that would be made otherwise.
//
//   "C0 BETWEEN 900 AND 1100 AND C2 = 0 AND C4 = 1 AND C5 = 0;"
std::string GetLobbyFilter(const protocol::MatchmakingModel& model,
                           const protocol::PropertyTable& roomProperties,
                           const protocol::MatchmakingConfig& config, int flexibilityLevel);

}  // namespace client
