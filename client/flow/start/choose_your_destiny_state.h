#pragma once

#include "client/core/fsm/async_state.h"
#include "client/core/logging/brackwenlog.h"
#include "client/flow/match/app_state_configs.h"
#include "engine/data/asset.h"

namespace client {

// Where developers choose the backend.
class ChooseYourDestinyState : public AsyncState {
 public:
  void Configure(Asset<ChooseYourDestinyStateConfig> newConfig) { config = std::move(newConfig); }
  void Enter() override { Brackwenlog::LogError("The choice of a backend isn't built yet"); }

 private:
  Asset<ChooseYourDestinyStateConfig> config;
};

}  // namespace client
