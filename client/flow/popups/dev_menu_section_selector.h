#pragma once

#include <string>
#include <vector>

#include "client/presentation/buttons/default_button.h"
#include "engine/scene/ui_object.h"

namespace client {

// The root of a section of the developers' menu.
class DevMenuScreenSection : public Component {
 public:
  const std::string& Title() const { return title; }
  const std::string& ButtonTitle() const { return buttonTitle.empty() ? title : buttonTitle; }

 private:
  std::string title, buttonTitle;

  friend FIELDS_OF(DevMenuScreenSection, Component, title, buttonTitle)
};

// A button that says which section is open, and a list to choose another.
class DevMenuSectionSelector : public Component {
 public:
  Event<int> SectionSelectedEvent;  // its place

  void Initialize(const std::vector<Asset<DevMenuScreenSection>>& sections);
  void SetIsOpen(bool open);
  void SetSelectedSection(const DevMenuScreenSection& section);

  void OnCreated() override;

 private:
  void OnOpenSelectorButtonClicked() { SetIsOpen(!isOpen); }
  void OnModalButtonClicked() { SetIsOpen(false); }

  Ref<DefaultButton> openSelectorButton, sectionButtonTemplate;
  Ref<DefaultButton> modalButton;  // behind the list, over all else: a tap there closes it
  Ref<UiObject> buttonsHolder;
  std::vector<Ref<DefaultButton>> sectionButtons;
  bool isOpen = false;

  friend FIELDS_OF(DevMenuSectionSelector, Component, openSelectorButton, sectionButtonTemplate,
                   modalButton, buttonsHolder, SectionSelectedEvent)
};

}  // namespace client
