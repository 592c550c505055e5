/*
 * Builds a button for each destination name and turns the input of its widgets into the view's own
 * events. A tapped button raises OnClick with itself, and the view answers by raising
 * OnDestinationSelected with the name kept in that button. The text field and the toggle are
 * connected in OnStarted, and their values are passed on unchanged.
 */
#include "client/flow/start/choose_your_destiny_view.h"

#include "engine/scene/instantiate.h"

namespace client {

REGISTER_TYPE(DestinationOptionButton)
REGISTER_TYPE(ChooseYourDestinyView)

void DestinationOptionButton::OnCreated() {
  Object().Find<DefaultButton>()->ClickAction.Add(this, [this] { OnClick.Raise(*this); });
}

void DestinationOptionButton::SetDestinationName(const std::string& destinationName) {
  DestinationName = destinationName;
  label->SetText(destinationName);
}

// The template is a live object itself, so it is hidden and only its copies are shown.
void ChooseYourDestinyView::OnCreated() { optionButtonTemplate->Object().SetActive(false); }

void ChooseYourDestinyView::OnStarted() {
  userOverrideInputField->Changed.Add(this,
                                      &ChooseYourDestinyView::OnUserOverrideFieldValueChanged);
  toggleRememberUserOverride->Changed.Add(this,
                                          &ChooseYourDestinyView::OnRememberOverrideToggleChanged);
}

void ChooseYourDestinyView::SetDestinationOptions(
    const std::vector<std::string>& destinationNames) {
  // Adds to the buttons already there, so a second call with the same names would list them twice.
  for (const std::string& name : destinationNames) {
    DestinationOptionButton& button = Instantiate(*optionButtonTemplate, buttonsContainer);
    // The template was switched off in OnCreated, so its copy is switched on explicitly.
    button.Object().SetActive(true);
    button.SetDestinationName(name);
    button.OnClick.Add(this, &ChooseYourDestinyView::OnOptionButtonClicked);
  }
}

void ChooseYourDestinyView::SetIsRememberUserOverride(bool isRememberUserOverride) {
  toggleRememberUserOverride->SetOn(isRememberUserOverride);
}
void ChooseYourDestinyView::SetUserOverride(const std::string& userId) {
  userOverrideInputField->SetText(userId);
}

void ChooseYourDestinyView::OnOptionButtonClicked(DestinationOptionButton& button) {
  OnDestinationSelected.Raise(button.DestinationName);
}
void ChooseYourDestinyView::OnUserOverrideFieldValueChanged(const std::string& text) {
  OnUserOverrideChanged.Raise(text);
}
void ChooseYourDestinyView::OnRememberOverrideToggleChanged(bool value) {
  OnRememberOverrideToggled.Raise(value);
}

}  // namespace client
