// Settings of the app's states. AppFSM hands them over.
#pragma once

#include <cstdint>

#include "base/fields.h"

namespace client {

struct PreloaderStateConfig {
  // What each step counts in the progress bar.
  int32_t LoginProgressWeight = 1;
  int32_t RemoteAssetsProgressWeight = 1;
  int32_t LoadModulesProgressWeight = 1;
  float RetryLoginDelaySeconds = 10;
};
FIELDS(PreloaderStateConfig, LoginProgressWeight, RemoteAssetsProgressWeight,
       LoadModulesProgressWeight, RetryLoginDelaySeconds)

struct MainMenuStateConfig {};
FIELDS(MainMenuStateConfig)

struct LegacyMenuStateConfig {};
FIELDS(LegacyMenuStateConfig)

struct GameplayStateConfig {};
FIELDS(GameplayStateConfig)

struct ChooseYourDestinyStateConfig {};
FIELDS(ChooseYourDestinyStateConfig)

}  // namespace client
