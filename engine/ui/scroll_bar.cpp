/*
 * Keeps value and length within 0 to 1 and places the handle again whenever either is set.
 */
#include "engine/ui/scroll_bar.h"

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(ScrollBar)

void ScrollBar::OnCreated() {
  TrackControl::OnCreated();
  SetValueWithoutEvent(value);
}

void ScrollBar::SetValue(float newValue) {
  const float before = value;
  SetValueWithoutEvent(newValue);
  // Compared after clamping, so pushing on past an end raises nothing.
  if (value != before) Changed.Raise(value);
}

void ScrollBar::SetValueWithoutEvent(float newValue) {
  value = Clamp01(newValue);
  SetAxis(IsVertical ? 1 : 0);
  PlaceHandle(length, value);
}

void ScrollBar::SetLength(float newLength) {
  length = Clamp01(newLength);
  SetValueWithoutEvent(value);
}

}  // namespace engine
