// Figures on pages of the gallery.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace game {

// Puts a catwalk into the Render3DAs2D beside it.
class ShownCatwalk : public engine::Component {
 public:
  void OnCreated() override;

 private:
  std::string catwalk;
  bool flip = false;

  friend FIELDS_OF(ShownCatwalk, Component, catwalk, flip)
};

// Fills the MainMenuView beside it, as the menu's state does.
class ShownMainMenu : public engine::Component {
 public:
  void OnCreated() override;

 private:
  friend FIELDS_OF(ShownMainMenu, Component)
};

}  // namespace game
