/*
 * Holds the two scales of a transition and the rectangle they apply to, which its methods reach
 * through rectangle().
 */
#pragma once

#include "client/presentation/transitions/transition_base.h"
#include "engine/scene/ui_object.h"

namespace client {

// Grows, and shrinks again.
class PopTransition : public TransitionBase {
 public:
  // Heads for the other scale, whichever IsIn stands for now.
  void ToggleIsIn(bool instant) override;
  void ResetToHidden() override;
  void ResetToShown() override;

 private:
  UiObject& rectangle() { return rectTransform ? *rectTransform : Rect(); }

  Vector3 ScaleIn = One;
  Vector3 ScaleOut;
  Ref<UiObject> rectTransform;  // none: its own object

  friend FIELDS_OF(PopTransition, TransitionBase, ScaleIn, ScaleOut, rectTransform)
};

}  // namespace client
