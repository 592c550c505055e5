/*
 * Declares a button that knows its destination's name, and the view that copies it for each name
 * it is given. Values go into the view through setters and come out through events, which leaves
 * storing them and acting on them to the listeners.
 */
#pragma once

#include <string>
#include <vector>

#include "client/presentation/buttons/default_button.h"
#include "engine/scene/type.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"

namespace client {

// The button of one backend.
class DestinationOptionButton : public Component {
 public:
  // Set through SetDestinationName, which keeps the label in step with it. The view reads it on a
  // click.
  std::string DestinationName;
  // Passes the button itself, so one handler can serve all buttons and still tell them apart.
  Event<DestinationOptionButton&> OnClick;

  void SetDestinationName(const std::string& destinationName);
  void OnCreated() override;

 private:
  Ref<Label> label;

  friend FIELDS_OF(DestinationOptionButton, Component, label)
};

// Lists the backends that developers can choose from, and edits as whom they sign in.
class ChooseYourDestinyView : public Component {
 public:
  using DestinationSelectedDelegate = Event<std::string>;
  using UserOverrideChangedDelegate = Event<std::string>;
  using RememberOverrideToggleDelegate = Event<bool>;

  // Carries the name alone, so the listener has to find the address that belongs to it.
  DestinationSelectedDelegate OnDestinationSelected;
  // Carries the text just as the field reports it, without any trimming.
  UserOverrideChangedDelegate OnUserOverrideChanged;
  RememberOverrideToggleDelegate OnRememberOverrideToggled;

  void SetDestinationOptions(const std::vector<std::string>& destinationNames);
  void SetIsRememberUserOverride(bool isRememberUserOverride);
  void SetUserOverride(const std::string& userId);

  void OnCreated() override;
  void OnStarted() override;

 private:
  void OnOptionButtonClicked(DestinationOptionButton& button);
  void OnUserOverrideFieldValueChanged(const std::string& text);
  void OnRememberOverrideToggleChanged(bool value);

  Ref<SceneObject> buttonsContainer;
  Ref<Toggle> toggleRememberUserOverride;
  Ref<TextInput> userOverrideInputField;
  // The model for the copies, which itself is switched off in OnCreated.
  Ref<DestinationOptionButton> optionButtonTemplate;

  friend FIELDS_OF(ChooseYourDestinyView, Component, buttonsContainer, toggleRememberUserOverride,
                   userOverrideInputField, optionButtonTemplate)
};

}  // namespace client
