// Leagues of the trophy road.
#pragma once

#include <cstdint>

#include "base/fields.h"

namespace protocol {

// The numbers follow the places here, so Starter is 8, after SuperStar at 7. An entry put in
// between would shift those behind it.
enum class LeagueID : int32_t {
  None,
  Beginner,
  Bronze,
  Silver,
  Gold,
  Platinum,
  Diamond,
  SuperStar,
  Starter,
  Novice,
  Rookie,
};
ENUM_NAMES(LeagueID, None, Beginner, Bronze, Silver, Gold, Platinum, Diamond, SuperStar, Starter,
           Novice, Rookie)

enum class LeagueType : int32_t { None, Starter, Brawl, Ranked };
ENUM_NAMES(LeagueType, None, Starter, Brawl, Ranked)

}  // namespace protocol
