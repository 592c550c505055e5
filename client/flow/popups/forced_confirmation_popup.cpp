/*
 * Shows a message and runs the given action at each tap.
 */
#include "client/flow/popups/forced_confirmation_popup.h"

#include "client/presentation/screens/user_object.h"

namespace client {

REGISTER_TYPE(ForcedConfirmationPopup)

void ForcedConfirmationPopup::Describe(engine::Type<ForcedConfirmationPopup>& type) {
  type.Operation("OnClick", &ForcedConfirmationPopup::OnClick);
}

void ForcedConfirmationPopup::SetUserObject(const std::any& userObject) {
  const auto* record = RecordOf<Properties>(userObject);
  // Without a matching record, the former text and action stay.
  if (!record) return;
  properties = *record;
  Label->SetText(properties.Message);
}

void ForcedConfirmationPopup::OnClick() {
  // Runs a copy, so the function outlives a change of properties during the call.
  if (const auto action = properties.Action) action();
}

}  // namespace client
