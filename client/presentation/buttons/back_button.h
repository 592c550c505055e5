// The button that a phone's back key presses; Escape on a desktop. It stands beside what makes it a
// button:
//
//   {"class": "DefaultButton", ...}, {"class": "BackButton"}
//
// - Only one that a finger could tap is pressed: a popup's own comes before those of the page under it,
//   and nothing happens while a transition covers the screen. Of several, the one that appeared last.
// - A tab that is selected already leads out of the game.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

class BackButton : public Component {
 public:
  // The one that the key would press now, or none.
  static BackButton* Next();
  bool LeadsOut() const;
  void Press();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  bool IsInReach() const;

  friend FIELDS_OF(BackButton, Component)
};

}  // namespace client
