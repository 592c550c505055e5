// The main menu with the trophy road. It searches opponents itself.
#pragma once

#include "client/core/fsm/async_state.h"
#include "client/flow/match/app_state_configs.h"
#include "engine/data/asset.h"

namespace client {

class LegacyMenuState : public AsyncState {
 public:
  explicit LegacyMenuState(bool /*isNewUser*/) {}
  void Configure(Asset<LegacyMenuStateConfig> newConfig) { config = std::move(newConfig); }

  void Enter() override;

 private:
  Asset<LegacyMenuStateConfig> config;
};

}  // namespace client
