/*
 * Tells a tap from a long press by the time between pointer down and pointer up. Down resets the
 * state, Update opens the developers' menu once the press has lasted devMenuPressDuration, and up
 * shows the settings unless that menu came first.
 */
#include "client/presentation/buttons/show_settings_screen_button.h"

#include "client/core/dev/dev_menu_service_empty.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ShowSettingsScreenButton)

void ShowSettingsScreenButton::OnPointerDown(const PointerEvent& event) {
  DefaultButton::OnPointerDown(event);
  if (!IsValidInteraction(event)) return;
  openedDevMenu = false;
  isPointerDown = true;
  openDevMenuTimer = 0;
}

void ShowSettingsScreenButton::OnDisabled() {
  DefaultButton::OnDisabled();
  isPointerDown = false;  // nobody tells it the end
}

void ShowSettingsScreenButton::Update() {
  if (!isPointerDown) return;
  openDevMenuTimer += Time::Delta();
  if (openDevMenuTimer < devMenuPressDuration || openedDevMenu) return;
  IDevMenuService& menu = ServiceLocator::DevMenuService();
  menu.OpenDevMenu();
  // With the empty service the flag stays false, so OpenDevMenu is called again each frame of the
  // press and the release still shows the settings.
  openedDevMenu = !dynamic_cast<DevMenuServiceEmpty*>(&menu);
}

void ShowSettingsScreenButton::OnPointerUp(const PointerEvent& event) {
  DefaultButton::OnPointerUp(event);
  isPointerDown = false;
  if (IsValidInteraction(event) && !openedDevMenu)
    ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::Settings);
}

}  // namespace client
