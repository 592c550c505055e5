/*
 * Puts a view at its shown or hidden place, at once or with a tween.
 */
#include "client/hud/launcher/two_step_confirmation_view_control.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(TwoStepConfirmationViewControl)

void TwoStepConfirmationViewControl::SetVisible(bool visible, bool animate) {
  // Needed without animation too: a slide still under way would move the view off its goal again.
  KillTweens(AnimationTarget);
  const Vector3 goal = visible ? InPosition : OutInPosition;
  if (!animate) return AnimationTarget->SetPosition(goal);
  MoveTo(*AnimationTarget, goal, AnimationDuration)
      .SetEase(visible ? InAnimationEase : OutAnimationEase);
}

}  // namespace client
