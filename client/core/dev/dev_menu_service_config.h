#pragma once

#include "client/core/collections/serialized_dictionaries.h"
#include "client/core/dev/gesture_tracker_up_and_down.h"
#include "client/core/dev/i_dev_menu_service.h"
#include "engine/data/values.h"
#include "engine/ui/key.h"

namespace client {

// What a page of the developers' menu shows.
struct DevMenuConfig {};
FIELDS(DevMenuConfig)

struct DevMenuServiceConfig {
  SerializableDictionary<DevMenuState, Asset<DevMenuConfig>> DevMenuConfigsByState;
  GestureTrackerUpAndDown::Config GestureTracker;
  Key OpenDevMenuKeyboardKey = Key::None;
};
FIELDS(DevMenuServiceConfig, DevMenuConfigsByState, GestureTracker, OpenDevMenuKeyboardKey)

}  // namespace client
