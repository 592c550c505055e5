#pragma once

#include "client/names.h"
#include "engine/math/curve.h"
#include "engine/scene/ui_object.h"

namespace client {

// The icon of a tab: it rises and grows while the tab is selected.
class ButtonImageEffect : public Component {
 public:
  void In(bool instant);
  void Out();
  void OnCreated() override;

 private:
  void go(Vector2 position, const Curve& easePosition, Vector3 scale, const Curve& easeScale,
          bool instant);

  float DurationPosition = 0.3f;
  float DurationScale = 0.3f;
  Curve EaseInPosition, EaseOutPosition, EaseInScale, EaseOutScale;
  Ref<UiObject> TopPosition, TopScale;  // they stand as the risen icon does
  Vector2 bottomPosition;
  Vector3 bottomScale;

  friend FIELDS_OF(ButtonImageEffect, Component, DurationPosition, DurationScale, EaseInPosition,
                   EaseOutPosition, EaseInScale, EaseOutScale, TopPosition, TopScale)
};

}  // namespace client
