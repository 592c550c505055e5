// Starts a match, or says what it takes to play with the booster that was selected last.
#pragma once

#include "client/presentation/buttons/default_button.h"

namespace client {

class PlayButton : public DefaultButton {
 public:
  enum class State { Locked, PlayWithToken, PlayWithCoins, NeedCoins, Buy };

  Event<State> OnClick;  // with the state that it was in
  Event<> OnClickAnimationComplete;

  // Labels it anew.
  void UpdateVisualState();

 private:
  friend FIELDS_OF(PlayButton, DefaultButton)
};
ENUM_NAMES(PlayButton::State, Locked, PlayWithToken, PlayWithCoins, NeedCoins, Buy)

}  // namespace client
