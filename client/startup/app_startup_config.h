#pragma once

#include "client/startup/app_config.h"
#include "engine/scene/component.h"

namespace client {

// Stands in the first scene. Without it the app doesn't start.
class AppStartupConfig : public Component {
 public:
  Asset<client::AppConfig> AppConfig;

 private:
  friend FIELDS_OF(AppStartupConfig, Component, AppConfig)
};

}  // namespace client
