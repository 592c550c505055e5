/*
 * Keeps exactly one of two objects active, at start and on each swap.
 */
#include "client/hud/settings/menu_toggle.h"

#include "engine/scene/scene_object.h"

namespace client {

REGISTER_TYPE(MenuToggle)

void MenuToggle::Describe(Type<MenuToggle>& type) { type.Operation("Toggle", &MenuToggle::Toggle); }

void MenuToggle::OnStarted() {
  // If the scene leaves both active, the buttons win and the menu closes.
  Menu->SetActive(!ToggleButtons->IsActive());
  ToggleButtons->SetActive(!Menu->IsActive());
}

void MenuToggle::Toggle() {
  const bool showsButtons = ToggleButtons->IsActive();
  Menu->SetActive(showsButtons);
  ToggleButtons->SetActive(!showsButtons);
}

}  // namespace client
