/*
 * Passes each pointer event to the entries of its kind, in list order.
 */
#include "engine/ui/event_trigger.h"

#include <algorithm>

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(EventTrigger)

Event<const PointerEvent&>& EventTrigger::On(PointerKind kind) {
  // Adds an entry even if the kind is there already. Another call may move the entries, which ends
  // the returned reference.
  Entries.emplace_back().Kind = kind;
  return Entries.back().Call;
}

bool EventTrigger::Handles(PointerKind kind) const {
  return std::any_of(Entries.begin(), Entries.end(),
                     [kind](const Entry& entry) { return entry.Kind == kind; });
}

void EventTrigger::call(PointerKind kind, const PointerEvent& event) {
  // A handler may change the list.
  for (size_t i = 0, count = Entries.size(); i < count && i < Entries.size(); ++i) {
    if (Entries[i].Kind != kind) continue;
    // A copy, since a handler that changes Entries may move or remove the original.
    const auto handlers = Entries[i].Call;
    handlers.Raise(event);
  }
}

}  // namespace engine
