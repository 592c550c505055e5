// What stands in a player's inventory of boosters.
#pragma once

#include <optional>

#include "client/names.h"

namespace client {

// Which booster an entry is, by its name or by its number; none for one that there isn't.
std::optional<BoosterType> GetEnumType(const BoosterInventoryState& owned);

}  // namespace client
