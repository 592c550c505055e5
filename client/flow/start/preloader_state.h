// The first state of every start: signs the player in behind the loading screen, loads what all
// matches and menus need, and leads on to the tutorial or to one of the main menus.
#pragma once

#include <memory>
#include <optional>

#include "client/core/fsm/async_state.h"
#include "client/flow/match/app_state_configs.h"
#include "client/flow/start/app_preloader_view.h"
#include "client/online/identity/login_state.h"
#include "engine/data/asset.h"

namespace client {

class PreloaderStepProgress;

class PreloaderState : public AsyncState {
 public:
  static constexpr const char* LogTag = "Preloader";
  static constexpr const char* LoginLogTag = "Login";
  static constexpr const char* LoginNameSilent = "Silent";
  static constexpr const char* LoginTypeGuest = "Guest";

  void Configure(Asset<PreloaderStateConfig> newConfig) { config = std::move(newConfig); }

  Task<> PreTransitionIn(CancelToken token) override;
  Task<> DuringTransitionIn(CancelToken token) override;
  void Enter() override;
  Task<> PostTransitionOut(CancelToken token) override;
  void Dispose() override;

 private:
  static constexpr float SecondsBetweenGuestLogins = 1;

  Task<> PreloadOrRestart(CancelToken token);
  Task<> Preload(CancelToken token);
  // Ends with the player signed in, however long that takes.
  Task<> Login(std::shared_ptr<PreloaderStepProgress> progress, CancelToken token);
  Task<LoginState> WaitUntilLoginStateChange(CancelToken token);
  float retryDelay() const;
  void onLoginStateChange(LoginState state) { lastLoginState = state; }
  static void ProcessLoginSuccess(const std::string& loginName);
  void OnPreloadComplete();

  Asset<PreloaderStateConfig> config;
  std::optional<CancelSource> preloadCancelSource;  // while it preloads
  Asset<AppPreloaderView> viewPrefab;
  Ref<AppPreloaderView> view;
  LoginState lastLoginState = LoginState::Uninitialized;  // since the last attempt began
};

}  // namespace client
