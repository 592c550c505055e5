// Shows a part of what a rectangular mask holds, from one fraction of its width to another.
#pragma once

#include "client/names.h"
#include "engine/tween/tween.h"
#include "engine/ui/mask.h"

namespace client {

class HorizontalRectMaskRange : public Component {
 public:
  // X is where it begins, Y where it ends.
  Vector2 Values() const { return values; }
  void SetValues(Vector2 value);
  void SetMin(float value) { SetValues({value, values.Y}); }
  void SetMax(float value) { SetValues({values.X, value}); }

  // Each bound moves for itself.
  void AnimateMinValue(float value, float duration, Ease ease);
  void AnimateMaxValue(float value, float duration, Ease ease);

  void OnCreated() override { SetValues(values); }

 private:
  Vector2 values;
  bool invert = false;  // counts from the right
  Ref<RectMask> mask;
  Ref<UiObject> rectTransform;
  Tween maxTween, minTween;

  friend FIELDS_OF(HorizontalRectMaskRange, Component, values, invert, mask, rectTransform)
};

}  // namespace client
