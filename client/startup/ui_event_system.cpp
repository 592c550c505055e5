/*
 * Switches the engine's pointer events on when the component is enabled, off when disabled.
 */
#include "client/startup/ui_event_system.h"

#include "engine/scene/type.h"
#include "engine/ui/pointer_events.h"

namespace client {

REGISTER_TYPE(UIEventSystem)

void UIEventSystem::OnEnabled() { PointerEvents::SwitchOn(); }
void UIEventSystem::OnDisabled() { PointerEvents::SwitchOff(); }

}  // namespace client
