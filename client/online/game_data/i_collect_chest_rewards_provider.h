#pragma once

#include "client/online/game_data/callback.h"

namespace protocol {
struct CollectChestRewardsResponse;
}

namespace client {

// The free chest. The game data service is one.
class ICollectChestRewardsProvider {
 public:
  virtual ~ICollectChestRewardsProvider() = default;
  virtual void CollectRewards(Callback<const protocol::CollectChestRewardsResponse&> onResult,
                              Callback<> onFailure = {}) = 0;
};

}  // namespace client
