// The machine of the app's states: loading screen, menus, search, match. It hands each state its
// settings before anything else, also on the way back. While one makes way for another, nothing can be
// touched: a late tap would go to a page that has been left.
#pragma once

#include "client/core/fsm/async_fsm.h"
#include "client/flow/match/app_state_configs.h"
#include "engine/data/asset.h"

namespace client {

class AppFSM : public AsyncFSM {
 public:
  struct Config {
    Asset<PreloaderStateConfig> Preloader;
    Asset<MainMenuStateConfig> MainMenu;
    Asset<LegacyMenuStateConfig> LegacyMenuConfig;
    Asset<GameplayStateConfig> Gameplay;
    Asset<ChooseYourDestinyStateConfig> ChooseYourDestiny;

    friend FIELDS(Config, Preloader, MainMenu, LegacyMenuConfig, Gameplay, ChooseYourDestiny)
  };

  AppFSM(std::string name, const Config& settings) : AsyncFSM(std::move(name)), config(settings) {}

  Task<> Initialize(std::shared_ptr<AsyncState> initialState) override;
  Task<> TransitionToStateAwaitable(std::shared_ptr<AsyncState> newState,
                                    bool saveCurrentToHistory) override;
  void Update() override;
  void Dispose() override;

 private:
  void configure(AsyncState* state) const;
  void setTouchable(bool is);

  const Config config;
  bool isTouchable = true;
};

}  // namespace client
