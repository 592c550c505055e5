#pragma once

#include "client/presentation/buttons/default_button.h"

namespace client {

// A button that keeps drags from the list behind it, and doesn't take the end of one for a tap.
class DraggableDefaultButton : public DefaultButton, public IPointerDragHandler {
 public:
  void OnPointerClick(const PointerEvent& event) override {
    if (!isDragging) DefaultButton::OnPointerClick(event);
  }
  void OnBeginDrag(const PointerEvent&) override { isDragging = true; }
  void OnDrag(const PointerEvent&) override {}
  void OnEndDrag(const PointerEvent&) override { isDragging = false; }
  void OnDisabled() override {
    DefaultButton::OnDisabled();
    isDragging = false;  // nobody tells it the end
  }

 private:
  bool isDragging = false;

  friend FIELDS_OF(DraggableDefaultButton, DefaultButton)
};

}  // namespace client
