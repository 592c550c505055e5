// The tabs at the lower edge of the main menu.
#pragma once

#include <vector>

#include "client/names.h"
#include "client/presentation/screen_type.h"
#include "engine/scene/component.h"

namespace client {

class BottomBarDisplay : public Component {
 public:
  struct ButtonDefinition {
    client::ScreenType ScreenType = client::ScreenType::None;
    friend FIELDS(ButtonDefinition, ScreenType)
  };

  static inline Ref<BottomBarDisplay> Instance;  // the one that is there, or none
  std::vector<ButtonDefinition> Buttons;         // from left to right

  // -1 where the screen has no tab.
  int GetButtonIndex(ScreenType screenType) const {
    for (size_t i = 0; i < Buttons.size(); ++i)
      if (Buttons[i].ScreenType == screenType) return static_cast<int>(i);
    return -1;
  }

 private:
  friend FIELDS_OF(BottomBarDisplay, Component, Buttons)
};

}  // namespace client
