// A number that counts up or down to its new value: coins, trophies.
#pragma once

#include <string>

#include "client/names.h"
#include "engine/text/label.h"
#include "engine/tween/tween.h"

namespace client {

class QuantityDisplay : public Component {
 public:
  float ValueAnimationDuration = 0.5f;
  bool AddCoinSprite = true;
  Ref<Label> Quantity;

  int Value() const { return value; }  // the one that is shown
  void SetValue(int newValue);
  // For each thing that flies into it.
  void IncreaseValueForAnimation(int amount) { SetValue(value + amount); }
  // At once where nobody sees it.
  void AnimateValue(int target);
  static void Describe(Type<QuantityDisplay>& type);

 private:
  std::string format = "{0}";
  int value = 0;
  Tween valueTween;

  friend FIELDS_OF(QuantityDisplay, Component, ValueAnimationDuration, AddCoinSprite, Quantity,
                   format, value)
};

}  // namespace client
