/*
 * Shows the message of the record it is given and, if that asks for a restart, starts a countdown
 * to it. The button restarts at once in that case, and otherwise hides the screen.
 */
#include "client/presentation/popups/error_screen.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/screens/user_object.h"
#include "client/startup/i_app_services.h"

namespace client {

REGISTER_TYPE(ErrorScreen)

void ErrorScreen::Describe(engine::Type<ErrorScreen>& type) {
  type.Operation("OnClick", &ErrorScreen::OnClick);
}

void ErrorScreen::SetUserObject(const std::any& userObject) {
  const auto* record = RecordOf<Properties>(userObject);
  if (!record) return;
  // Kept for OnClick, which has to know later whether to restart.
  props = *record;
  if (props->ButtonText) AcceptButtonLabel->SetText(*props->ButtonText);
  MessageLabel->SetText(props->Message);
  if (props->Restart)
    GenericExtensions::Delay(*this, secondsBeforeRestart,
                             [] { ServiceLocator::AppServices().RestartApp(); });
}

void ErrorScreen::OnClick() {
  // Before a record has come there is nothing to restart for, so the button just hides the screen.
  if (props && props->Restart)
    ServiceLocator::AppServices().RestartApp();
  else
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Error, {}, true);
}

}  // namespace client
