/*
 * Shows the screen as its template has it, or, for a record with AutoRestart set, switches to the
 * other message and restarts the app after AutoRestartSeconds.
 */
#include "client/presentation/popups/state_error_screen.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/presentation/screens/user_object.h"
#include "client/startup/i_app_services.h"

namespace client {

REGISTER_TYPE(StateErrorScreen)

void StateErrorScreen::Describe(engine::Type<StateErrorScreen>& type) {
  type.Operation("OnClick", &StateErrorScreen::OnClick);
}

void StateErrorScreen::SetUserObject(const std::any& userObject) {
  const auto* record = RecordOf<Properties>(userObject);
  // Without a record, or with AutoRestart unset, only a click restarts.
  if (!record || !record->AutoRestart) return;
  Restoring->SetActive(false);
  Over->SetActive(true);
  GenericExtensions::Delay(*this, AutoRestartSeconds, [] { Restart(); });
}

void StateErrorScreen::Restart() { ServiceLocator::AppServices().RestartApp(); }

}  // namespace client
