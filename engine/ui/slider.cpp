/*
 * Keeps a number within its range and places handle and fill by it.
 */
#include "engine/ui/slider.h"

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(Slider)

void Slider::OnCreated() {
  TrackControl::OnCreated();
  SetValueWithoutEvent(value);
}

void Slider::SetValue(float newValue) {
  const float before = value;
  SetValueWithoutEvent(newValue);
  if (value != before) Changed.Raise(value);
}

void Slider::SetValueWithoutEvent(float newValue) {
  value = std::max(Minimum, std::min(Maximum, IsWhole ? std::round(newValue) : newValue));
  // From 10 to 20, a value of 15 stands at 0.5. An empty range gives 0 instead of a division by
  // zero.
  const float place = Maximum > Minimum ? (value - Minimum) / (Maximum - Minimum) : 0;
  PlaceHandle(0, place);
  if (Fill) Fill->SetAnchors({0, Fill->AnchorLow().Y}, {place, Fill->AnchorHigh().Y});
}

}  // namespace engine
