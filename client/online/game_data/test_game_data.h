#pragma once

#include "client/meta/legacy_modules_data.h"
#include "client/online/game_data/base_dynamic_game_data_provider.h"

namespace client {

// Game data as a test wants it: what isn't set is none, and nothing that it is asked to do happens.
struct TestGameData : BaseDynamicGameDataProvider {
  std::shared_ptr<client::UserData> User;
  std::shared_ptr<Models::GameConfig> Config;
  std::shared_ptr<client::PurchaseStats> Purchases;
  std::shared_ptr<BackendParameters> Params, UserParams;
  std::shared_ptr<LegacyModulesData> Modules;
  std::optional<UserAvatar> Avatar;

  std::shared_ptr<client::UserData> UserData() const override { return User; }
  std::shared_ptr<const Models::GameConfig> GameConfig() const override { return Config; }
  std::shared_ptr<const client::PurchaseStats> PurchaseStats() const override { return Purchases; }
  std::shared_ptr<const BackendParameters> AnalyticsParams() const override { return Params; }
  std::shared_ptr<const BackendParameters> AnalyticsUserParams() const override {
    return UserParams;
  }
  std::shared_ptr<LegacyModulesData> ModulesData() const override { return Modules; }
  void SetModulesData(std::shared_ptr<LegacyModulesData> data) override {
    Modules = std::move(data);
  }
  client::LoginState LoginState() const override { return client::LoginState::LoggedIn; }
  const UserAvatar* GetCurrentAvatar() const override { return Avatar ? &*Avatar : nullptr; }
};

}  // namespace client
