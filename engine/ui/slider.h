// A control that sets a number between two others.
#pragma once

#include "engine/ui/track_control.h"

namespace engine {

class Slider : public TrackControl {
 public:
  float Minimum = 0;
  float Maximum = 1;
  bool IsWhole = false;  // only whole numbers

  // Kept between the two.
  float Value() const { return value; }
  void SetValue(float newValue);
  void SetValueWithoutEvent(float newValue);
  Event<float> Changed;

  Ref<UiObject> Fill;  // reaches from the beginning of its parent to the handle

  void OnCreated() override;

 protected:
  void OnMoved(float place) override { SetValue(Lerp(Minimum, Maximum, place)); }

 private:
  float value = 0;

  friend FIELDS_OF(Slider, TrackControl, Minimum, Maximum, IsWhole, value, Changed, Fill)
};

}  // namespace engine
