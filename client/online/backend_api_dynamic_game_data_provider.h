// Game data from the backend.
#pragma once

#include "client/core/events/event_bus.h"
#include "client/core/main/app_run_type.h"
#include "client/core/services/not_built.h"
#include "client/online/i_dynamic_game_data.h"

namespace client {

class IModulesService;

// The getters for data give null here, whatever the state, so callers have to check before they
// use a result.
class BackendApiDynamicGameDataProvider : public IDynamicGameData {
 public:
  BackendApiDynamicGameDataProvider(IModulesService&, AppRunType) {}

  void Activate() override {}
  // The method's name hides the type's within this class, which is why the types are written with
  // client:: in front.
  std::shared_ptr<client::UserData> UserData() const override { return {}; }
  std::shared_ptr<const Models::GameConfig> GameConfig() const override { return {}; }
  std::shared_ptr<const client::PurchaseStats> PurchaseStats() const override { return {}; }
  std::shared_ptr<const BackendParameters> AnalyticsParams() const override { return {}; }
  std::shared_ptr<const BackendParameters> AnalyticsUserParams() const override { return {}; }
  std::shared_ptr<LegacyModulesData> ModulesData() const override { return {}; }
  // Uninitialized until Login is called, and Error from then on.
  client::LoginState LoginState() const override { return loginState; }
  const BoosterConfig* GetBoosterConfig(BoosterType) const override { return nullptr; }
  const UserAvatar* GetCurrentAvatar() const override { return nullptr; }
  void Login(const std::string&) override {
    NotBuiltYet("BackendApiDynamicGameDataProvider.Login");
    // Stored before the event is raised, so that a handler asking LoginState() gets the same value
    // as the one it was passed.
    loginState = client::LoginState::Error;
    EventBus::LoginStateChange.Raise(loginState);
  }
  void SetUserAsDev(bool, std::function<void()>) override {
    NotBuiltYet("BackendApiDynamicGameDataProvider.SetUserAsDev");
  }

 private:
  client::LoginState loginState = client::LoginState::Uninitialized;
};

}  // namespace client
