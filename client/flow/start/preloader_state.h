// The first state of every start: the loading screen.
#pragma once

#include "client/core/fsm/async_state.h"
#include "client/flow/match/app_state_configs.h"
#include "client/flow/start/app_preloader_view.h"
#include "engine/data/asset.h"

namespace client {

class PreloaderState : public AsyncState {
 public:
  void Configure(Asset<PreloaderStateConfig> newConfig) { config = std::move(newConfig); }

  Task<> PreTransitionIn(CancelToken token) override;
  Task<> DuringTransitionIn(CancelToken token) override;
  void Enter() override;
  Task<> PostTransitionOut(CancelToken token) override;
  void Dispose() override;

 private:
  Asset<PreloaderStateConfig> config;
  Asset<AppPreloaderView> viewPrefab;
  Ref<AppPreloaderView> view;
};

}  // namespace client
