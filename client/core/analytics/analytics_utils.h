#pragma once

#include <cstdint>

#include "client/names.h"

namespace client {

struct AnalyticsUtils {
  // What the player owns, in coins.
  static int32_t GetInventoryValue(const UserData& player);
};

}  // namespace client
