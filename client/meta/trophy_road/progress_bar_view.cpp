/*
 * Sets the bar's level by moving the right anchors of its two layers, at once or in an animation.
 * Both ways cut the level to 0 to 1 first, so 1.3 fills the bar and no more.
 */
#include "client/meta/trophy_road/progress_bar_view.h"

#include <algorithm>

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(ProgressBarView)

namespace {

// The low anchor is kept, so only the right end moves.
void SetRightEnd(UiObject& layer, Vector2 end) { layer.SetAnchors(layer.AnchorLow(), end); }

Tween MoveRightEnd(UiObject& layer, Vector2 end, float seconds) {
  return Animate<Vector2>([&layer] { return layer.AnchorHigh(); },
                          [&layer](Vector2 value) { SetRightEnd(layer, value); }, end, seconds)
      .SetTarget(&layer);
}

}  // namespace

void ProgressBarView::SetProgressAmount(float fillAmount) {
  // The height comes from the front layer and goes to both.
  const Vector2 end{std::clamp(fillAmount, 0.0f, 1.0f), fillImageTransform->AnchorHigh().Y};
  SetRightEnd(*backFillImageTransform, end);
  SetRightEnd(*fillImageTransform, end);
}

Task<> ProgressBarView::AnimateProgressAmount(float targetFillAmount) {
  const Vector2 end{std::clamp(targetFillAmount, 0.0f, 1.0f), fillImageTransform->AnchorHigh().Y};
  // Awaited before the front layer starts, so the two run one after the other: with the default
  // durations the whole takes 2 seconds, not 1.
  co_await MoveRightEnd(*backFillImageTransform, end, backfillAnimationDuration)
      .SetEase(backfillAnimationEase)
      .Over();
  co_await MoveRightEnd(*fillImageTransform, end, progressAnimationDuration)
      .SetEase(progressAnimationEase)
      .Over();
}

}  // namespace client
