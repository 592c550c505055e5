#pragma once

#include "client/presentation/display/quantity_display.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace client {

// A counter that things fly into.
class InventoryDisplay : public Component {
 public:
  Ref<QuantityDisplay> Quantity;
  Ref<SceneObject> EffectGoal;
  Ref<VuzirizSequence> Sequence;  // at each arrival

 private:
  friend FIELDS_OF(InventoryDisplay, Component, Quantity, EffectGoal, Sequence)
};

}  // namespace client
