/*
 * Values a player's belongings as the coins plus, for each booster, its configured price times its
 * quantity; a booster of unknown type or without a config adds nothing.
 */
#include "client/core/analytics/analytics_utils.h"

#include "client/core/services/service_locator.h"
#include "client/online/game_data/booster_inventory.h"
#include "client/online/game_data/i_dynamic_game_data.h"

namespace client {

int32_t AnalyticsUtils::GetInventoryValue(const UserData& player) {
  int32_t value = player.coins;
  for (const BoosterInventoryState& booster : player.inventory.boosters) {
    const auto type = GetEnumType(booster);
    const auto* config = type ? ServiceLocator::DynamicGameData().GetBoosterConfig(*type) : nullptr;
    // Two boosters at 10 coins add 20.
    if (config) value += config->CostCoins * booster.Quantity;
  }
  return value;
}

}  // namespace client
