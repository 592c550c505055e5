/*
 * Fills a list with one button per section and reports the index of the one tapped. The list and
 * the modal button behind it are shown and hidden together. The owner sets the caption through
 * SetSelectedSection, since a tap on a section only closes the list and raises the event.
 */
#include "client/flow/popups/dev_menu_section_selector.h"

#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(DevMenuScreenSection)
REGISTER_TYPE(DevMenuSectionSelector)

void DevMenuSectionSelector::OnCreated() {
  SetIsOpen(false);
  openSelectorButton->ClickAction.Add(this, &DevMenuSectionSelector::OnOpenSelectorButtonClicked);
  modalButton->ClickAction.Add(this, &DevMenuSectionSelector::OnModalButtonClicked);
}

void DevMenuSectionSelector::Initialize(const std::vector<Asset<DevMenuScreenSection>>& sections) {
  // Active while it is copied, so that the copies are active too; it is hidden again after the
  // loop.
  sectionButtonTemplate->Object().SetActive(true);
  for (size_t i = 0; i < sections.size(); ++i) {
    DefaultButton& button = Instantiate(*sectionButtonTemplate, buttonsHolder);
    button.SetText(sections[i]->ButtonTitle());
    // The index is captured by value, as i moves on before a tap comes.
    button.ClickAction.Add(this, [this, index = static_cast<int>(i)] {
      SetIsOpen(false);
      SectionSelectedEvent.Raise(index);
    });
    sectionButtons.push_back(button);
  }
  sectionButtonTemplate->Object().SetActive(false);
}

void DevMenuSectionSelector::SetIsOpen(bool open) {
  isOpen = open;
  modalButton->Object().SetActive(open);
  buttonsHolder->SetActive(open);
}

void DevMenuSectionSelector::SetSelectedSection(const DevMenuScreenSection& section) {
  openSelectorButton->SetText(section.ButtonTitle());
}

}  // namespace client
