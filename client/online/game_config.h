// The game as the backend configures it. Field names are those of its JSON.
//
// The match has records of the same names (simulation/schema/config/), hence the namespace.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/core/notifications/notification.h"

namespace client {

struct BoosterConfig {
  std::string Type;  // the name of a BoosterType
  int32_t CostCoins = 0;
};
FIELDS(BoosterConfig, Type, CostCoins)

struct UserConfig {
  bool SkipTutorial = false;
  bool EnableSmartlook = false;  // records sessions
};
FIELDS(UserConfig, SkipTutorial, EnableSmartlook)

namespace Models {

struct GameConfig {
  std::vector<BoosterConfig> Boosters;
  UserConfig User;
  std::string DataVersion;
  NotificationDictionary Notifications;
};
FIELDS(GameConfig, Boosters, User, DataVersion, Notifications)

}  // namespace Models
}  // namespace client
