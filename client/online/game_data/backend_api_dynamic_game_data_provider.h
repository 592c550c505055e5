// Game data from the backend.
#pragma once

#include "client/core/events/event_bus.h"
#include "client/core/services/not_built.h"
#include "client/online/game_data/base_dynamic_game_data_provider.h"

namespace client {

class IModulesService;

class BackendApiDynamicGameDataProvider : public BaseDynamicGameDataProvider {
 public:
  BackendApiDynamicGameDataProvider(IModulesService&, AppRunType) {}

  client::LoginState LoginState() const override { return loginState; }
  void Login(const std::string&) override {
    NotBuiltYet("BackendApiDynamicGameDataProvider.Login");
    loginState = client::LoginState::Error;
    EventBus::LoginStateChange.Raise(loginState);
  }
  void SetUserAsDev(bool, Callback<>, Callback<>) override {
    NotBuiltYet("BackendApiDynamicGameDataProvider.SetUserAsDev");
  }

 private:
  client::LoginState loginState = client::LoginState::Uninitialized;
};

}  // namespace client
