/*
 * Fills the dialog from the record it is shown with and keeps a copy, from which the two click
 * handlers take their actions. ShowNotice goes the same way through the screen manager, with an
 * action that hides the dialog.
 */
#include "client/presentation/popups/confirmation_popup.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/screens/user_object.h"

namespace client {

REGISTER_TYPE(ConfirmationPopup)

void ConfirmationPopup::Describe(engine::Type<ConfirmationPopup>& type) {
  type.Operation("HandlePositiveClick", &ConfirmationPopup::HandlePositiveClick);
  type.Operation("HandleNegativeClick", &ConfirmationPopup::HandleNegativeClick);
}

void ConfirmationPopup::ShowNotice(const std::string& title, const std::string& message) {
  const auto hide = [] { ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Dialog); };
  // OnNegative stays unset, which later removes the second button and puts the notice text on the
  // first.
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::Dialog, DialogProperties{.Message = message, .Title = title, .OnPositive = hide});
}

void ConfirmationPopup::SetUserObject(const std::any& userObject) {
  const auto* record = RecordOf<DialogProperties>(userObject);
  // Without a record the texts, buttons and actions stay as they were.
  if (!record) return;
  properties = *record;
  if (!properties.Message.empty()) Label->SetText(properties.Message);
  // This also turns on the title bar, even where the template hides it.
  if (!properties.Title.empty()) popupContainer->SetTitle(properties.Title);
  // Set both ways, so a question after a notice gets its second button back.
  if (negativeButton) negativeButton->SetActive(properties.OnNegative != nullptr);
  if (positiveText && !properties.OnNegative) positiveText->SetText(noticeText);
}

// The actions may end the popup, and the record with it.
void ConfirmationPopup::HandlePositiveClick() {
  if (const auto action = properties.OnPositive) action();
}
void ConfirmationPopup::HandleNegativeClick() {
  if (const auto action = properties.OnNegative) action();
}

}  // namespace client
