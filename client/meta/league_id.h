#pragma once

#include <cstdint>

#include "base/fields.h"

namespace client {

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

}  // namespace client
