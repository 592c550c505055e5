// A control that can be tapped.
#pragma once

#include "engine/ui/selectable.h"

namespace engine {

class Button : public Selectable, public IPointerClickHandler {
 public:
  Event<> Clicked;

  void OnPointerClick(const PointerEvent&) override {
    if (IsInteractable()) Clicked.Raise();
  }

 private:
  friend FIELDS_OF(Button, Selectable, Clicked)
};

}  // namespace engine
