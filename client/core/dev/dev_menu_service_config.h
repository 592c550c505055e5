/*
 * Settings of the developers' menu: the sections for each state, the limits of the opening gesture
 * and the key that does the same.
 */
#pragma once

#include "client/core/collections/serialized_dictionaries.h"
#include "client/core/dev/gesture_tracker_up_and_down.h"
#include "client/core/dev/i_dev_menu_service.h"
#include "client/flow/popups/dev_menu_section_selector.h"
#include "engine/data/values.h"
#include "engine/ui/key.h"

namespace client {

// What the developers' menu shows in one state of the app.
struct DevMenuConfig {
  std::vector<Asset<DevMenuScreenSection>> Sections;
};
FIELDS(DevMenuConfig, Sections)

struct DevMenuServiceConfig {
  // showDevMenu looks its state up here with At, so each state it may be given needs an entry.
  SerializableDictionary<DevMenuState, Asset<DevMenuConfig>> DevMenuConfigsByState;
  GestureTrackerUpAndDown::Config GestureTracker;
  Key OpenDevMenuKeyboardKey = Key::None;
};
FIELDS(DevMenuServiceConfig, DevMenuConfigsByState, GestureTracker, OpenDevMenuKeyboardKey)

}  // namespace client
