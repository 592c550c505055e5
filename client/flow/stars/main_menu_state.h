// The main menu with star levels.
#pragma once

#include "client/core/fsm/async_state.h"
#include "client/flow/match/app_state_configs.h"
#include "engine/data/asset.h"

namespace client {

class MainMenuState : public AsyncState {
 public:
  MainMenuState(bool /*isNewUser*/, bool /*skipTransitionAnimation*/) {}
  void Configure(Asset<MainMenuStateConfig> newConfig) { config = std::move(newConfig); }

 private:
  Asset<MainMenuStateConfig> config;
};

}  // namespace client
