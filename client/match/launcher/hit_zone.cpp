/*
 * Passes the pointer events of its object on as the press and release of a zone, and asks in each
 * frame for a finger that was down earlier.
 */
#include "client/match/launcher/hit_zone.h"

#include "client/core/util/event_trigger_extensions.h"
#include "engine/scene/type.h"
#include "engine/ui/early_press.h"

namespace client {

REGISTER_TYPE(HitZone)

void HitZone::OnCreated() {
  auto& trigger = Object().Add<EventTrigger>();
  EventTriggerExtensions::AddCallback(trigger, PointerKind::PointerDown, [this] {
    isMouseDown = true;
    MouseDownCallback.Raise();
  });
  EventTriggerExtensions::AddCallback(trigger, PointerKind::PointerUp, [this] {
    // A release that no press came before is dropped.
    if (isMouseDown) MouseUpCallback.Raise();
  });
}

void HitZone::Update() { EarlyPress::AskFor(Object()); }

}  // namespace client
