#pragma once

#include "client/presentation/buttons/default_button.h"

namespace client {

// Opens the settings. Held for a while, it opens the developers' menu instead, where there is one.
class ShowSettingsScreenButton : public DefaultButton {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void Update() override;

  // The pointer is the first finger, or the left button: no other one comes here.
  bool IsValidInteraction(const PointerEvent&) const { return IsInteractable(); }

 private:
  float devMenuPressDuration = 0.75f;
  bool isPointerDown = false;
  float openDevMenuTimer = 0;
  bool openedDevMenu = false;

  friend FIELDS_OF(ShowSettingsScreenButton, DefaultButton, devMenuPressDuration)
};

}  // namespace client
