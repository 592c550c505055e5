/*
 * Puts one section at a time into the menu's scroll view. SetUserObject hands the sections to the
 * selector and opens the one remembered for this configuration; later choices arrive through the
 * selector's event, and OpenSection replaces the content and remembers the index.
 */
#include "client/flow/popups/dev_menu_screen.h"

#include "client/core/dev/dev_menu_service_config.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(DevMenuScreen)

void DevMenuScreen::SetUserObject(const std::any& userObject) {
  properties = std::any_cast<const Properties&>(userObject);
  const auto& sections = properties.Config->Sections;
  sectionSelector->Initialize(sections);
  sectionSelector->SectionSelectedEvent.Add(this, &DevMenuScreen::OnSectionSelectionRequest);
  sectionSelector->Object().SetActive(sections.size() > 1);
  SetInitialSectionSelection();
}

void DevMenuScreen::SetInitialSectionSelection() {
  // Keyed by address: each configuration has its own memory, and an unseen one starts at 0.
  const auto last = LastSelectedSectionByConfig.find(properties.Config.Get());
  OpenSection(last == LastSelectedSectionByConfig.end() ? 0 : last->second);
}

void DevMenuScreen::OpenSection(int index) {
  if (scrollRect->Content) scrollRect->Content->Destroy();
  scrollRect->Content = nullptr;
  const auto& sections = properties.Config->Sections;
  // The old section is gone by now, so with no sections, or an index past the end, the frame stays
  // empty and nothing is remembered.
  if (index >= static_cast<int>(sections.size())) return;
  const Asset<DevMenuScreenSection>& section = sections[static_cast<size_t>(index)];
  sectionTitleLabel->SetText(section->Title());
  activeScreenSection = Instantiate(section, &scrollRect->WindowRect());
  scrollRect->Content = activeScreenSection->Rect();
  sectionSelector->SetSelectedSection(*section);
  scrollRect->Stop();
  scrollRect->SetNormalizedPosition({0, 1});
  LastSelectedSectionByConfig[properties.Config.Get()] = index;
}

void DevMenuScreen::Hide(Action onComplete, bool instant) {
  ManagedScreen::Hide(std::move(onComplete), instant);
  // Follows the call itself and isn't tied to onComplete.
  if (properties.OnHideCallback) properties.OnHideCallback();
}

}  // namespace client
