/*
 * Moves the edge of a fill along its parent's height, and flashes it in and out around an
 * animation.
 */
#include "client/meta/road/progress_edge_animation.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(ProgressEdgeAnimation)

void ProgressEdgeAnimation::UpdatePosition(float factor) {
  const float height = HeightParent->Size().Y;
  // Counted from the middle: with a height of 200, a factor of 0.25 gives -50.
  Rect().SetAnchoredPosition({0, height * factor - height / 2});
}

void ProgressEdgeAnimation::Play() {
  slidingIndicator->SetColor(defaultColor.WithAlpha(0));
  FadeTo(*slidingIndicator, fullAlpha, flashDuration);
}

void ProgressEdgeAnimation::Stop(bool isInstant) {
  // A soft stop begins at full alpha, even if the fade in hadn't finished, and fades from there.
  slidingIndicator->SetColor(defaultColor.WithAlpha(isInstant ? 0 : fullAlpha));
  if (!isInstant) FadeTo(*slidingIndicator, 0, flashDuration);
}

}  // namespace client
