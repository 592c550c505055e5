#pragma once

#include "client/names.h"
#include "engine/scene/type.h"

namespace client {

// Swaps a menu with the buttons that open it.
class MenuToggle : public Component {
 public:
  Ref<SceneObject> Menu, ToggleButtons;

  void Toggle();
  void OnStarted() override;
  static void Describe(Type<MenuToggle>& type);

 private:
  friend FIELDS_OF(MenuToggle, Component, Menu, ToggleButtons)
};

}  // namespace client
