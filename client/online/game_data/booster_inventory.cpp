/*
 * Finds the BoosterType for an inventory entry by trying each enumerator's name and decimal number
 * against its text; a value of 2 matches "2".
 */
#include "client/online/game_data/booster_inventory.h"

#include "protocol/user_data.h"
#include "simulation/schema/enums.h"

namespace client {

std::optional<BoosterType> GetEnumType(const BoosterInventoryState& owned) {
  for (const auto& entry : DescribeEnum(base::Of<BoosterType>{}))
    if (owned.Type == entry.Name || owned.Type == std::to_string(static_cast<int>(entry.Value)))
      return entry.Value;
  return std::nullopt;
}

}  // namespace client
