/*
 * Keeps the mark shown exactly while the state is on; a tap flips the state, and only a real
 * change raises the event.
 */
#include "engine/ui/toggle.h"

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(Toggle)

void Toggle::SetOn(bool on) {
  if (on == isOn) return;
  SetOnWithoutEvent(on);
  Changed.Raise(on);
}

void Toggle::SetOnWithoutEvent(bool on) {
  isOn = on;
  if (Mark) Mark->SetActive(on);
}

void Toggle::OnCreated() {
  Selectable::OnCreated();
  SetOnWithoutEvent(isOn);
}

void Toggle::OnPointerClick(const PointerEvent&) {
  if (IsInteractable()) SetOn(!isOn);
}

}  // namespace engine
