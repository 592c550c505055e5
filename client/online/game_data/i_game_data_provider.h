// What the host of matches tells the backend. The game data service is one too:
//
//   dynamic_cast<IGameDataProvider&>(ServiceLocator::DynamicGameData()).ReportGameEnd(...);
#pragma once

#include <vector>

#include "client/online/game_data/callback.h"
#include "protocol/game_over.h"
#include "protocol/reward.h"

namespace client {

class IGameDataProvider {
 public:
  virtual ~IGameDataProvider() = default;

  virtual void ReportGameEnd(const GameOverReportData& report,
                             Callback<const GameOverResponseData&> onResult,
                             Callback<> onFailure = {}) = 0;
  virtual void ReportGameStart(const Models::GameStartData& data, Callback<bool> onResult,
                               Callback<> onFailure = {}) = 0;
  virtual void ClaimRewards(const std::vector<Claimable>& rewards,
                            Callback<const std::vector<Claimable>&> onResult = {},
                            Callback<> onFailure = {}) = 0;
};

}  // namespace client
