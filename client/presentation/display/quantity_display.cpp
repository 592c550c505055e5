/*
 * Writes value to the label through format. Animations go through SetValue and start at Value, so
 * a new one goes on from the number last shown.
 */
#include "client/presentation/display/quantity_display.h"

#include "client/core/util/formatting_utils.h"
#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(QuantityDisplay)

void QuantityDisplay::Describe(Type<QuantityDisplay>& type) {
  type.Operation("AnimateValue", &QuantityDisplay::AnimateValue);
}

void QuantityDisplay::SetValue(int newValue) {
  value = newValue;
  Quantity->SetText(
      StringExtensions::Format(format, FormattingUtils::FormatCoins(value, AddCoinSprite)));
}

void QuantityDisplay::AnimateValue(int target) {
  // Comes first, or the old animation would go on writing its numbers beside the new one.
  valueTween.Kill();
  if (!IsRunning()) return SetValue(target);
  valueTween = Animate(*this, &QuantityDisplay::Value, &QuantityDisplay::SetValue, target,
                       ValueAnimationDuration);
}

}  // namespace client
