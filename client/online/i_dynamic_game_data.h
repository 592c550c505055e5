// What the backend says about the player and the game, and what it can be asked to do.
//
// Records are none before the sign-in. Callers share them with the service and read them anew each
// time: answers replace them.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "base/json.h"
#include "client/core/collections/ordered_map.h"
#include "client/core/services/service.h"
#include "client/online/game_config.h"
#include "client/online/login_state.h"
#include "client/online/purchase_stats.h"
#include "client/online/user_data.h"

namespace client {

class LegacyModulesData;

using BackendParameters = OrderedMap<std::string, base::Json>;

class IDynamicGameData : public IService {
 public:
  virtual std::shared_ptr<client::UserData> UserData() const = 0;
  virtual std::shared_ptr<const Models::GameConfig> GameConfig() const = 0;
  virtual std::shared_ptr<const client::PurchaseStats> PurchaseStats() const = 0;
  virtual std::shared_ptr<const BackendParameters> AnalyticsParams() const = 0;
  virtual std::shared_ptr<const BackendParameters> AnalyticsUserParams() const = 0;
  virtual std::shared_ptr<LegacyModulesData> ModulesData() const = 0;
  virtual client::LoginState LoginState() const = 0;

  virtual const BoosterConfig* GetBoosterConfig(BoosterType type) const = 0;
  virtual const UserAvatar* GetCurrentAvatar() const = 0;

  // Returns at once; the outcome comes by EventBus::LoginStateChange.
  virtual void Login(const std::string& provider) = 0;
  virtual void SetUserAsDev(bool isDev, std::function<void()> onResult) = 0;
};

}  // namespace client
