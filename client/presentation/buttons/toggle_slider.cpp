/*
 * Shows a stored bool as a slider at one of two places, and flips it with each Toggle.
 */
#include "client/presentation/buttons/toggle_slider.h"

#include "client/core/util/generic_extensions.h"
#include "client/presentation/buttons/click_sound.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(ToggleSlider)

void ToggleSlider::Describe(Type<ToggleSlider>& type) {
  type.Operation("Toggle", &ToggleSlider::Toggle);
}

void ToggleSlider::OnStarted() {
  isOn = Value->GetValue();
  // The layout has placed the two ends by then.
  GenericExtensions::NextFrame(*this, [this] {
    Slider->SetPosition(place());
    showThumb();
  });
}

void ToggleSlider::Toggle() {
  // Taken from the stored value, not from isOn, which is out of date if the setting was changed
  // elsewhere.
  isOn = !Value->GetValue();
  Value->SetValue(isOn);
  // Otherwise a quick second toggle would leave two tweens pulling at the slider.
  KillTweens(&Object());
  MoveTo(*Slider, place(), Duration).SetEase(isOn ? EaseIn : EaseOut).SetTarget(&Object());
  showThumb();
  PlayClickSound({.Debounce = false, .PitchOffset = isOn ? 0.1f : -0.1f});
}

}  // namespace client
