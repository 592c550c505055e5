// Starts a match, or says what it takes to play with the chosen booster.
#pragma once

#include "client/core/services/not_built.h"
#include "client/presentation/buttons/default_button.h"

namespace client {

class PlayButton : public DefaultButton {
 public:
  enum class State { Locked, PlayWithToken, PlayWithCoins, NeedCoins, Buy };

  Event<State> OnClick;  // with the state that it was in

  // Labels it anew.
  void UpdateVisualState() { NotBuiltYet("PlayButton.UpdateVisualState"); }

 private:
  friend FIELDS_OF(PlayButton, DefaultButton)
};
ENUM_NAMES(PlayButton::State, Locked, PlayWithToken, PlayWithCoins, NeedCoins, Buy)

}  // namespace client
