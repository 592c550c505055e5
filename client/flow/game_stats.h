#pragma once

#include <cstdint>

namespace client {

// What was counted during a match.
struct GameStats {
  int32_t LocalBoosterActivationCount = 0;
  int32_t MatchesCount = 0;
  int32_t TotalChainsSum = 0;
  int32_t KnickknackUseCount = 0;
  int32_t ExtraMovesCollected = 0;
  int32_t TotalGameRounds = 0;
  int32_t UserHealingAmount = 0;
  int32_t OpponentHealingAmount = 0;
};

}  // namespace client
