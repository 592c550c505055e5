#pragma once

#include "client/online/game_data/callback.h"
#include "protocol/account_calls.h"

namespace client {

// The free chest. The game data service is one.
class ICollectChestRewardsProvider {
 public:
  virtual ~ICollectChestRewardsProvider() = default;
  virtual void CollectRewards(Callback<const CollectChestRewardsResponse&> onResult,
                              Callback<> onFailure = {}) = 0;
};

}  // namespace client
