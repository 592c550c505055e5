#include "client/hud/notices/skip_turn_button_view.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(SkipTurnButtonView)

void SkipTurnButtonView::SetVisible(bool value) {
  if (value == isVisible) return;
  isVisible = value;
  const AnimationData& animation = isVisible ? animationDataShow : animationDataHide;
  // What still comes in would else stay after it has gone.
  KillTweens(viewCanvasGroup);
  KillTweens(buttonRectTransform);
  FadeTo(*viewCanvasGroup, animation.Alpha, animation.Duration);
  MoveAnchoredTo(*buttonRectTransform, animation.TargetAnchoredPosition, animation.Duration);
}

}  // namespace client
