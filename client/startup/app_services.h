// Applies the app's settings, reports its comings and goings, and restarts it.
#pragma once

#include <memory>
#include <string>

#include "client/startup/i_app_services.h"
#include "engine/data/asset.h"
#include "engine/scene/scene_object.h"
#include "engine/sound/mixer.h"

namespace client {

class Main;

struct AppServicesConfig {
  std::string ForceUpdateTextMessage;
  int TargetFPS = 60;
  std::string UiEventsSystemPrefab;  // the path of its template
  Asset<Mixer> AudioMixer;
  float DefaultVolume = 1;  // where the player hasn't set any
};
FIELDS(AppServicesConfig, ForceUpdateTextMessage, TargetFPS, UiEventsSystemPrefab, AudioMixer,
       DefaultVolume)

class AppServices : public IAppServices,
                    public IAppFocusListener,
                    public IAppStartListener,
                    public IAppExitListener,
                    public IAppPauseListener {
 public:
  AppServices(Main& main, const AppServicesConfig& config);

  void Activate() override;
  void Deactivate() override;

  void RestartApp() override;
  bool IsForceUpdateRequired(const UserData* userData) const override;
  bool ShowForceUpdatePopup(const UserData& userData) override;
  void EnableForceUpdateHandling() override;

  void OnApplicationFocus(bool hasFocus) override;
  void OnApplicationStarted() override;
  void OnApplicationExited() override;
  void OnApplicationPause(bool isPaused) override;

 private:
  void onUserDataUpdated(std::shared_ptr<UserData> userData);
  void onLowMemory();

  Ref<Main> main;
  const AppServicesConfig& config;
  Ref<SceneObject> uiEventsSystem;
};

}  // namespace client
