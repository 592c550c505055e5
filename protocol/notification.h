// The reminders that the backend wants shown while the player is away.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/fields.h"
#include "base/ordered_map.h"

namespace protocol {

enum class NotificationType { Generic = 1, Chest = 2, Booster = 3 };
ENUM_NAMES(NotificationType, Generic, Chest, Booster)

struct Notification {
  std::string TitleText;
  std::string BodyText;
  int64_t NotificationDelayMilliseconds = 0;
};
FIELDS(Notification, TitleText, BodyText, NotificationDelayMilliseconds)

using NotificationDictionary = base::OrderedMap<NotificationType, std::vector<Notification>>;

}  // namespace protocol
