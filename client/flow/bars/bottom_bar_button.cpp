/*
 * Moves a tab and its foreground to the same place and size, so that the two stay aligned.
 * OnCreated looks up both rectangles, and SetLayout needs them.
 */
#include "client/flow/bars/bottom_bar_button.h"

#include "client/flow/bars/bottom_bar_foreground.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(BottomBarButton)

void BottomBarButton::OnCreated() {
  rectTransform = Rect();
  foregroundTransform = Foreground->Rect();
  SingleSelectionButton::OnCreated();
}

void BottomBarButton::SetLayout(float width, float height, float centerX, float centerY,
                                bool instant) {
  AnimateRect(*rectTransform, width, height, centerX, centerY, instant);
  AnimateRect(*foregroundTransform, width, height, centerX, centerY, instant);
}

void BottomBarButton::AnimateRect(UiObject& rect, float width, float height, float centerX,
                                  float centerY, bool instant) const {
  // Tweens of an earlier layout would go on pulling the rectangle towards their old goal.
  KillTweens(&rect);
  Tween size = SizeTo(rect, {width, height}, ChangeDurationSeconds);
  Tween place = MoveAnchoredTo(rect, {centerX, centerY}, ChangeDurationSeconds);
  // An instant change makes the same tweens and finishes them here, so both ways end in the same
  // state.
  if (!instant) return;
  size.Complete();
  place.Complete();
}

}  // namespace client
