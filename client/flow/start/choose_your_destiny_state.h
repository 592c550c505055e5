// Where developers choose the backend. The app then restarts and starts against it.
#pragma once

#include <string>
#include <vector>

#include "client/core/fsm/async_state.h"
#include "client/flow/match/app_state_configs.h"
#include "client/flow/start/choose_your_destiny_view.h"
#include "client/online/backend/i_server_destination_service.h"
#include "engine/data/asset.h"

namespace client {

class ChooseYourDestinyState : public AsyncState {
 public:
  void Configure(Asset<ChooseYourDestinyStateConfig> newConfig) { config = std::move(newConfig); }

  Task<> PreTransitionIn(CancelToken token) override;
  void Enter() override;
  // Exit and Dispose may both run, since DisposeView does nothing once the view is gone.
  void Exit() override { DisposeView(); }
  void Dispose() override { DisposeView(); }

 private:
  void OnServerDestinationSelected(std::string destinationName);
  // Cleans the id before it is stored, and switches the override on or off by whether anything is
  // left.
  void OnUserOverrideChanged(std::string newUserOverride);
  void OnRememberOverrideToggled(bool toggleValue);
  void DisposeView();

  Asset<ChooseYourDestinyStateConfig> config;
  // Has to be loaded by PreTransitionIn before Enter makes the view from it.
  Asset<ChooseYourDestinyView> viewPrefab;
  Ref<ChooseYourDestinyView> view;
  // Fetched anew at each Enter. The view knows only names, so the address of a chosen one is
  // looked up here.
  std::vector<ServerAddress> allDestinations;
};

}  // namespace client
