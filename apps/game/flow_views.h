// The app's whole pages in the gallery, filled as their states do it.
#pragma once

#include <string>

#include "client/flow/menu/play_button.h"
#include "engine/scene/type.h"

namespace game {

// Fills whichever view stands beside it: the gallery of stars, the page of a star, the search, the
// choice of a server, or the loading screen.
class FilledView : public engine::Component {
 public:
  void OnStarted() override;

 private:
  client::BoosterType Star{};
  bool IsLocked = false;

  friend FIELDS_OF(FilledView, Component, Star, IsLocked)
};

// Lets the play button beside it look as in this state.
class ShownPlayState : public engine::Component {
 public:
  void OnStarted() override;

 private:
  client::PlayButton::State State{};
  std::string Text;  // as the button writes it

  friend FIELDS_OF(ShownPlayState, Component, State, Text)
};

}  // namespace game
