#pragma once

#include "client/presentation/buttons/default_button.h"

namespace client {

// Opens the settings. Held for a while, it opens the developers' menu instead, where there is one.
class ShowSettingsScreenButton : public DefaultButton {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnDisabled() override;
  void Update() override;

  // A press that was called off, or taken by a list, ends as a drag.
  bool IsValidInteraction(const PointerEvent& event) const {
    return IsInteractable() && !event.IsDragging;
  }

 private:
  float devMenuPressDuration = 0.75f;
  bool isPointerDown = false;
  float openDevMenuTimer = 0;
  bool openedDevMenu = false;

  friend FIELDS_OF(ShowSettingsScreenButton, DefaultButton, devMenuPressDuration)
};

}  // namespace client
