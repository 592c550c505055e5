/*
 * Turns a click into a call to the screen manager, looked up at that moment, with the component's
 * ScreenType.
 */
#include "client/presentation/buttons/screen_buttons.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

REGISTER_TYPE(ShowScreenButton)
REGISTER_TYPE(HideScreenButton)

void ShowScreenButton::Describe(Type<ShowScreenButton>& type) {
  // The name by which an event in a template finds the method.
  type.Operation("OnClick", &ShowScreenButton::OnClick);
}
void ShowScreenButton::OnClick() { ServiceLocator::ScreenManagerService().ShowScreen(ScreenType); }

void HideScreenButton::Describe(Type<HideScreenButton>& type) {
  type.Operation("OnClick", &HideScreenButton::OnClick);
}
void HideScreenButton::OnClick() { ServiceLocator::ScreenManagerService().HideScreen(ScreenType); }

}  // namespace client
