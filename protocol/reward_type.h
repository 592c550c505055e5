/*
 * Numbers the kinds of rewards and names them; JSON carries these numbers, so changing one changes
 * which class a reward is read as.
 */
#pragma once

#include <cstdint>

#include "base/fields.h"

namespace protocol {

enum class RewardType : int32_t {
  Trophies = 0,
  Coins = 1,
  // 2 is left out, as is 10 below.
  Booster = 3,
  UnlockBooster = 4,
  Stars = 5,
  Composite = 6,
  Placeholder = 7,
  UnlockModule = 8,
  OnFire = 9,
  League = 11,
  UnlockGameElement = 12,
  Avatar = 13,
  Title = 14,
  Badge = 15,
};
ENUM_NAMES(RewardType, Trophies, Coins, Booster, UnlockBooster, Stars, Composite, Placeholder,
           UnlockModule, OnFire, League, UnlockGameElement, Avatar, Title, Badge)

}  // namespace protocol
