// A switch that shows a stored setting, and changes it with each tap:
//
//   {"class": "DefaultButton", "ClickAction": [{"object": "Switch", "call": "Toggle"}]}
#pragma once

#include "client/core/behaviours/bound_bool.h"
#include "engine/draw/image.h"
#include "engine/math/curve.h"

namespace client {

class ToggleSlider : public Component {
 public:
  Ref<Image> thumb;
  Asset<Sprite> thumbOn, thumbOff;
  Ref<BoundBool> Value;
  Ref<UiObject> OffPosition, OnPosition;
  Ref<UiObject> Slider;  // moves between the two
  float Duration = 0.2f;
  Curve EaseIn, EaseOut;

  void Toggle();
  void OnStarted() override;
  static void Describe(Type<ToggleSlider>& type);

 private:
  Vector3 place() const { return (isOn ? OnPosition : OffPosition)->Position(); }
  void showThumb() { thumb->SetSprite(isOn ? thumbOn : thumbOff); }

  bool isOn = false;

  friend FIELDS_OF(ToggleSlider, Component, thumb, thumbOn, thumbOff, Value, OffPosition,
                   OnPosition, Slider, Duration, EaseIn, EaseOut)
};

}  // namespace client
