/*
 * Lets a test play the source of game data: it fills the public fields, and the overridden getters
 * hand them back unchanged. The player counts as logged in from the start, and activating or
 * logging in does nothing.
 */
#pragma once

#include "client/meta/legacy_modules_data.h"
#include "client/online/i_dynamic_game_data.h"

namespace client {

// Game data as a test wants it: what isn't set is none.
struct TestGameData : IDynamicGameData {
  std::shared_ptr<client::UserData> User;
  std::shared_ptr<Models::GameConfig> Config;
  std::shared_ptr<client::PurchaseStats> Purchases;
  std::shared_ptr<BackendParameters> Params, UserParams;
  std::shared_ptr<LegacyModulesData> Modules;
  std::optional<UserAvatar> Avatar;

  void Activate() override {}
  std::shared_ptr<client::UserData> UserData() const override { return User; }
  std::shared_ptr<const Models::GameConfig> GameConfig() const override { return Config; }
  std::shared_ptr<const client::PurchaseStats> PurchaseStats() const override { return Purchases; }
  std::shared_ptr<const BackendParameters> AnalyticsParams() const override { return Params; }
  std::shared_ptr<const BackendParameters> AnalyticsUserParams() const override {
    return UserParams;
  }
  std::shared_ptr<LegacyModulesData> ModulesData() const override { return Modules; }
  client::LoginState LoginState() const override { return client::LoginState::LoggedIn; }
  // Compares names, as the config holds its type as text. Null without a Config or a match; the
  // result points into Config and lives no longer than that.
  const BoosterConfig* GetBoosterConfig(BoosterType type) const override {
    if (Config)
      for (const BoosterConfig& config : Config->Boosters)
        if (config.Type == base::NameOf(type)) return &config;
    return nullptr;
  }
  // Points at the field itself, so it follows later changes of Avatar.
  const UserAvatar* GetCurrentAvatar() const override { return Avatar ? &*Avatar : nullptr; }
  void Login(const std::string&) override {}
  // The callback isn't called.
  void SetUserAsDev(bool, std::function<void()>) override {}
};

}  // namespace client
