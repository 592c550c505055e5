// With what the app starts: the settings asset at the root of all others.
#pragma once

#include "base/fields.h"
#include "client/flow/match/app_fsm.h"
#include "engine/data/asset.h"

namespace client {

struct GlimmoraServicesConfig;

enum class InitialAppStateOptions { Preloader, Gameplay, ChooseYourDestiny };
ENUM_NAMES(InitialAppStateOptions, Preloader, Gameplay, ChooseYourDestiny)

struct AppConfig {
  InitialAppStateOptions InitialAppState = InitialAppStateOptions::Preloader;
  AppFSM::Config AppFsmConfig;
  Asset<GlimmoraServicesConfig> Services;
};
FIELDS(AppConfig, InitialAppState, AppFsmConfig, Services)

}  // namespace client
