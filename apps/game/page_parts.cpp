#include "apps/game/page_parts.h"

#include "engine/scene/type.h"

namespace game {

using namespace engine;

REGISTER_TYPE(CallAtStart)
REGISTER_TYPE(StaysPressed)
REGISTER_TYPE(TransitionsSwitch)

void StaysPressed::OnStarted() {
  auto& control = *Object().Find<Selectable>();
  control.OnPointerEnter({});
  control.OnPointerDown({});
}

void TransitionsSwitch::Describe(Type<TransitionsSwitch>& type) {
  type.Operation("Show", &TransitionsSwitch::Show);
  type.Operation("Hide", &TransitionsSwitch::Hide);
}

void TransitionsSwitch::Show() {
  for (auto* element : Object().FindAllInChildren<client::Transitionable>()) element->Show();
}

void TransitionsSwitch::Hide() {
  for (auto* element : Object().FindAllInChildren<client::Transitionable>()) element->Hide();
}

}  // namespace game
