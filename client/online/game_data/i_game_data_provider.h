// What the host of matches tells the backend. The game data service is one too:
//
//   dynamic_cast<IGameDataProvider&>(ServiceLocator::DynamicGameData()).ReportGameEnd(...);
#pragma once

#include <vector>

#include "client/online/game_data/callback.h"

namespace protocol {
struct Claimable;
struct GameOverResponseData;
namespace Models {
struct GameStartData;
}
}  // namespace protocol

namespace client {

class IGameDataProvider {
 public:
  virtual ~IGameDataProvider() = default;

  virtual void ReportGameEnd(const GameOverReportData& report,
                             Callback<const protocol::GameOverResponseData&> onResult,
                             Callback<> onFailure = {}) = 0;
  virtual void ReportGameStart(const protocol::Models::GameStartData& data, Callback<bool> onResult,
                               Callback<> onFailure = {}) = 0;
  virtual void ClaimRewards(const std::vector<protocol::Claimable>& rewards,
                            Callback<const std::vector<protocol::Claimable>&> onResult = {},
                            Callback<> onFailure = {}) = 0;
};

}  // namespace client
