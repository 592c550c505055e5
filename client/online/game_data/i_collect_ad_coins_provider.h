#pragma once

#include "client/online/game_data/callback.h"
#include "protocol/account_calls.h"

namespace client {

// The coins for a video that was watched. The game data service is one.
class ICollectAdCoinsProvider {
 public:
  virtual ~ICollectAdCoinsProvider() = default;
  virtual void CollectAdRewards(Callback<const CollectAdRewardsResponse&> onResult = {},
                                Callback<> onFailure = {}) = 0;
};

}  // namespace client
