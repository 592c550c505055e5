// Offers the player to give up the rest of the turn, when the match allows it. The offer goes once
// the player touches anything else.
//
// The button stands on this object: only then does its own press count as such.
#pragma once

#include "client/hud/notices/skip_turn_button_view.h"
#include "client/presentation/buttons/default_button.h"
#include "engine/scene/type.h"

namespace simulation {
class Frame;
}

namespace client {

class SkipTurnButtonControl : public Component {
 public:
  void SkipTurn();
  void UpdateState(const simulation::Frame& frame);

  void OnStarted() override;
  void Update() override;
  static void Describe(Type<SkipTurnButtonControl>& type);

 private:
  static bool MayExist();

  Ref<SkipTurnButtonView> buttonView;
  Ref<DefaultButton> button;

  friend FIELDS_OF(SkipTurnButtonControl, Component, buttonView, button)
};

}  // namespace client
