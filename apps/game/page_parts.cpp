/*
 * Small components that put gallery pages into a state which otherwise needs a device, a finger or
 * a running game. Each works on its own object or on what lies below it, once at creation or
 * start, or when an operation is called.
 */
#include "apps/game/page_parts.h"

#include "client/presentation/camera/device_utils.h"
#include "client/presentation/display/countdown.h"
#include "client/presentation/display/time_remaining_display.h"
#include "engine/scene/type.h"

namespace game {

using namespace engine;

REGISTER_TYPE(BelowNotch)
REGISTER_TYPE(CallAtStart)
REGISTER_TYPE(StaysPressed)
REGISTER_TYPE(TransitionsSwitch)
REGISTER_TYPE(TimeLeft)

void BelowNotch::OnCreated() {
  const float notch = client::DeviceUtils::NotchHeight(*Object().FindInParents<Canvas>());
  // With the pivot in the middle, a notch of 100 takes 50 off both ends, and the shift by 50 gives
  // the lower end back. Only the upper edge moves.
  Rect().SetSizeDelta(Rect().SizeDelta() - Vector2{0, notch});
  Rect().SetAnchoredPosition(Rect().AnchoredPosition() - Vector2{0, notch / 2});
}

void StaysPressed::OnStarted() {
  // A Selectable must be on the same object. No release follows the press, so the control keeps
  // its pressed look.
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

void TimeLeft::OnStarted() {
  // Either display may be absent. Both take milliseconds: 90 of 120 seconds become 90000 of
  // 120000. As an int, the product holds up to about 24 days.
  if (auto* countdown = Object().Find<client::CountdownController>())
    countdown->Set(Time::Utc() + Seconds * 1000, {});
  if (auto* bar = Object().Find<client::TimeRemainingDisplay>())
    bar->SetValue(Seconds * 1000, OutOf * 1000);
}

}  // namespace game
