// What the backend is told of a match that has ended. Field names are those of its JSON.
#pragma once

#include <cstdint>
#include <string>

#include "client/online/game_over_resolution_type.h"

namespace client {

struct GameOverReportData {
  std::string game_id;
  std::string arena_id;
  GameOverResolutionType resolution = GameOverResolutionType::Defeat;
  int32_t score = 0;
  int32_t otherScore = 0;
  int32_t UserInitialHealth = 0;
  int32_t OpponentInitialHealth = 0;
  int32_t UserHealth = 0;
  int32_t OpponentHealth = 0;
};
FIELDS(GameOverReportData, game_id, arena_id, resolution, score, otherScore, UserInitialHealth,
       OpponentInitialHealth, UserHealth, OpponentHealth)

}  // namespace client
