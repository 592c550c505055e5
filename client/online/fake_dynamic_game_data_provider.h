// Game data made on the device: a signed-in player, without any network.
#pragma once

#include "client/online/i_dynamic_game_data.h"

namespace client {

// A declaration is enough, as the constructor only takes a reference.
class IModulesService;

class FakeDynamicGameDataProvider : public IDynamicGameData {
 public:
  FakeDynamicGameDataProvider(IModulesService& modulesService, Component& host);

  void Activate() override {}
  // The caller shares this object and may write to it, so changes show up in later calls. The
  // configuration and the purchase statistics are handed out as const.
  std::shared_ptr<client::UserData> UserData() const override { return userData; }
  std::shared_ptr<const Models::GameConfig> GameConfig() const override { return gameConfig; }
  std::shared_ptr<const client::PurchaseStats> PurchaseStats() const override {
    return purchaseStats;
  }
  // Null, unlike the data above: callers have to cope without these three.
  std::shared_ptr<const BackendParameters> AnalyticsParams() const override { return {}; }
  std::shared_ptr<const BackendParameters> AnalyticsUserParams() const override { return {}; }
  std::shared_ptr<LegacyModulesData> ModulesData() const override { return {}; }
  // Fixed, so the player counts as signed in even before Login is called.
  client::LoginState LoginState() const override { return client::LoginState::LoggedIn; }
  const BoosterConfig* GetBoosterConfig(BoosterType type) const override;
  const UserAvatar* GetCurrentAvatar() const override { return nullptr; }
  void Login(const std::string& provider) override;
  void SetUserAsDev(bool isDev, std::function<void()> onResult) override;

 private:
  std::shared_ptr<client::UserData> userData;
  std::shared_ptr<Models::GameConfig> gameConfig;
  std::shared_ptr<client::PurchaseStats> purchaseStats;
};

}  // namespace client
