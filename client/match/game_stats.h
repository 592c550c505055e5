#pragma once

#include <cstdint>

namespace client {

// What the player at this device did in one match.
struct GameStats {
  int32_t LocalBoosterActivationCount = 0;
  int32_t TotalChainsSum = 0;
  int32_t KnickknackUseCount = 0;
  int32_t MatchesCount = 0;
  int32_t ExtraMovesCollected = 0;
  int32_t UserHealingAmount = 0;
  int32_t OpponentHealingAmount = 0;
  int32_t TotalGameRounds = 0;

  float ChainLengthAvg() const {
    return MatchesCount == 0
               ? 0
               : static_cast<float>(TotalChainsSum) / static_cast<float>(MatchesCount);
  }
};

}  // namespace client
