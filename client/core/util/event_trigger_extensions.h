#pragma once

#include "client/names.h"
#include "engine/ui/event_trigger.h"

namespace client {

struct EventTriggerExtensions {
  // A new entry whose handler doesn't look at the event.
  static void AddCallback(EventTrigger& trigger, PointerKind type, std::function<void()> action) {
    trigger.On(type).Add([action = std::move(action)](const PointerEvent&) { action(); });
  }
};

}  // namespace client
