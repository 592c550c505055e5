// The client's root: builds the services and the state machine, and moves them from frame to frame.
//
//   Scenes::Load("Main");
//   Main::OnAfterSceneLoad();
//
// In each frame the services come first, then the current state, then the engine's log lines.
#pragma once

#include "client/core/fsm/async_state.h"
#include "client/core/services/app_run_type.h"
#include "client/core/services/services_container.h"
#include "client/startup/app_config.h"
#include "engine/scene/component.h"
#include "engine/time/engine.h"

namespace client {

class AppStartupConfig;

class Main : public Component {
 public:
  ~Main() override;

  struct AppConfigs {
    Asset<client::AppConfig> AppConfig;
    AppRunType RunType = AppRunType::Normal;
  };

  // Once, when the first scene has loaded. Without an AppStartupConfig in it, only the log is there
  // afterwards.
  static void OnAfterSceneLoad();
  static AppConfigs GetAppConfigs(const AppStartupConfig& startupConfig);

  void Initialize(AppConfigs configs);
  static Owned<AsyncState> GetInitialState(InitialAppStateOptions initialState);
  // May be called from within a service, a state or a button: what ends now is freed when the frame
  // is over.
  void RestartApp();
  void Dispose();
  AppFSM* Fsm() const { return fsm.get(); }  // none once disposed

  void OnCreated() override;
  void OnStarted() override;
  void Update() override;
  void OnDestroyed() override;

 private:
  void onFocusChanged(bool hasFocus);
  void onPauseChanged(bool isPaused);
  void onQuitting();

  static AppConfigs appConfigs;  // kept for RestartApp
  static const FrameHook shutdown;
  Owned<AppFSM> fsm;
  Owned<ServicesContainer> servicesContainer;

  friend FIELDS_OF(Main, Component)
};

}  // namespace client
