// The developers' menu: a frame around one of several sections. A section is a template whose root
// is a DevMenuScreenSection; the settings of each app state list theirs.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "client/flow/popups/dev_menu_section_selector.h"
#include "client/presentation/screens/managed_screen.h"
#include "engine/ui/scroll_view.h"

namespace client {

struct DevMenuConfig;

class DevMenuScreen : public ManagedScreen {
 public:
  struct Properties {
    engine::Asset<DevMenuConfig> Config;
    std::function<void()> OnHideCallback;
  };

  // The last one that was open, for the rest of the run.
  static inline std::map<const DevMenuConfig*, int> LastSelectedSectionByConfig;

  void SetUserObject(const std::any& userObject) override;
  void Hide(Action onComplete = {}, bool instant = false) override;
  void OpenSection(int index);
  void SetInitialSectionSelection();

 private:
  void OnSectionSelectionRequest(int sectionIndex) { OpenSection(sectionIndex); }

  Ref<Label> sectionTitleLabel;
  Ref<DevMenuSectionSelector> sectionSelector;
  Ref<ScrollView> scrollRect;
  Properties properties;
  Ref<DevMenuScreenSection> activeScreenSection;

  friend FIELDS_OF(DevMenuScreen, ManagedScreen, sectionTitleLabel, sectionSelector, scrollRect)
};

}  // namespace client
