/*
 * Scales a rectangle between two sizes, ending its running tweens before each toggle.
 */
#include "client/presentation/transitions/pop_transition.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(PopTransition)

void PopTransition::ResetToHidden() {
  IsIn = false;
  rectangle().SetScale(ScaleOut);
}

void PopTransition::ResetToShown() {
  IsIn = true;
  rectangle().SetScale(ScaleIn);
}

void PopTransition::ToggleIsIn(bool instant) {
  KillTweens(&rectangle());
  const float seconds = IsIn ? OutDuration : Duration;
  ending(ScaleTo(rectangle(), IsIn ? ScaleOut : ScaleIn, instant ? 0 : seconds)
             .SetEase(IsIn ? EaseOut : EaseIn));
  // Turned over last, since the lines above read it as the state being left.
  IsIn = !IsIn;
}

}  // namespace client
