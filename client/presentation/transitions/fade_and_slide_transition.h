#pragma once

#include "client/presentation/transitions/transition_base.h"
#include "engine/scene/ui_object.h"
#include "engine/ui/canvas_group.h"

namespace client {

// Fades while a part of it moves, by a little more than the way: for popups. Author it on the
// element, and OutDuration with it.
class FadeAndSlideTransition : public TransitionBase {
 public:
  void ToggleIsIn(bool instant) override;
  void ResetToHidden() override;
  void ResetToShown() override;

 private:
  void OnAnimationComplete();
  void place(Vector2 position, bool isShown);

  Ref<CanvasGroup> canvasGroup;
  Ref<UiObject> rootAnimation;  // what moves
  Vector2 positionIn;
  Vector2 positionOutStart{0, 100};  // where it comes from, and where it goes
  Vector2 positionOutEnd{0, 100};
  float overshootIn = 1.5f;
  float overshootOut = 2.7f;
  Ease fadeEaseIn = Ease::OutBack;
  Ease fadeEaseOut = Ease::InBack;
  Ease slideEaseIn = Ease::OutBack;
  Ease slideEaseOut = Ease::InBack;
  Sequence mySequence;

  friend FIELDS_OF(FadeAndSlideTransition, TransitionBase, canvasGroup, rootAnimation, positionIn,
                   positionOutStart, positionOutEnd, overshootIn, overshootOut, fadeEaseIn,
                   fadeEaseOut, slideEaseIn, slideEaseOut)
};

}  // namespace client
