// Game data made on the device: a signed-in player, without any network.
#pragma once

#include "client/online/game_data/base_dynamic_game_data_provider.h"

namespace client {

class IModulesService;

class FakeDynamicGameDataProvider : public BaseDynamicGameDataProvider {
 public:
  FakeDynamicGameDataProvider(IModulesService& modulesService, Component& host);

  std::shared_ptr<client::UserData> UserData() const override { return userData; }
  std::shared_ptr<const Models::GameConfig> GameConfig() const override { return gameConfig; }
  std::shared_ptr<const client::PurchaseStats> PurchaseStats() const override {
    return purchaseStats;
  }
  client::LoginState LoginState() const override { return client::LoginState::LoggedIn; }
  void SetUserAsDev(bool isDev, Callback<> onResult, Callback<> onFailure) override;

 private:
  std::shared_ptr<client::UserData> userData;
  std::shared_ptr<Models::GameConfig> gameConfig;
  std::shared_ptr<client::PurchaseStats> purchaseStats;
};

}  // namespace client
