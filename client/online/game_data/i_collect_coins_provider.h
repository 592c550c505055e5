#pragma once

#include <cstdint>

#include "client/online/game_data/callback.h"

namespace client {

// The free coins. The game data service is one.
class ICollectCoinsProvider {
 public:
  virtual ~ICollectCoinsProvider() = default;
  // Hands over how many there were.
  virtual void CollectCoins(Callback<int32_t> onResult = {}, Callback<> onFailure = {}) = 0;
};

}  // namespace client
