/*
 * Turns two fractions of the width into the mask's left and right padding. The tweens of both
 * bounds write through the same setter, so the padding follows their steps.
 */
#include "client/presentation/background/horizontal_rect_mask_range.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(HorizontalRectMaskRange)

void HorizontalRectMaskRange::SetValues(Vector2 value) {
  values = value;
  const float width = rectTransform->Size().X;
  // With values {0, 0.25} and a width of 200, before is 0 and after is 150: the right 150 are
  // hidden, or the left 150 if inverted.
  const float before = values.X * width, after = (1 - values.Y) * width;
  mask->Padding.Left = invert ? after : before;
  mask->Padding.Right = invert ? before : after;
}

void HorizontalRectMaskRange::AnimateMinValue(float value, float duration, Ease ease) {
  // Else an earlier tween would go on writing the same bound.
  minTween.Kill();
  minTween = Change<float>(
      this, [this] { return values.X; }, [this](float now) { SetMin(now); }, value, duration);
  minTween.SetEase(ease);
}

void HorizontalRectMaskRange::AnimateMaxValue(float value, float duration, Ease ease) {
  maxTween.Kill();
  maxTween = Change<float>(
      this, [this] { return values.Y; }, [this](float now) { SetMax(now); }, value, duration);
  maxTween.SetEase(ease);
}

}  // namespace client
