#pragma once

#include <cstdint>

namespace client {

struct UserData;

struct AnalyticsUtils {
  // What the player owns, in coins.
  static int32_t GetInventoryValue(const UserData& player);
};

}  // namespace client
