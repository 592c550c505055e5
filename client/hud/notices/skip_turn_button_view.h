/*
 * Moves and fades the skip button between a shown and a hidden pose.
 */
#pragma once

#include "client/names.h"
#include "engine/scene/ui_object.h"
#include "engine/ui/canvas_group.h"

namespace client {

// The skip button's way in and out.
class SkipTurnButtonView : public Component {
 public:
  // Holds only where a way ends; it starts from wherever the button is.
  struct AnimationData {
    float Duration = 0;
    float Alpha = 0;
    Vector2 TargetAnchoredPosition;
    friend FIELDS(AnimationData, Duration, Alpha, TargetAnchoredPosition)
  };

  void SetVisible(bool value);
  bool IsVisible() const { return isVisible; }

 private:
  Ref<UiObject> buttonRectTransform;
  Ref<CanvasGroup> viewCanvasGroup;
  AnimationData animationDataShow, animationDataHide;
  // The scene must start the button in its hidden pose, as a first SetVisible(false) does nothing.
  bool isVisible = false;

  friend FIELDS_OF(SkipTurnButtonView, Component, buttonRectTransform, viewCanvasGroup,
                   animationDataShow, animationDataHide)
};

}  // namespace client
