/*
 * Adds up frame time until delay is reached, then switches the animator on and removes itself.
 */
#include "client/presentation/previews/animator_delay.h"

#include "engine/scene/type.h"
#include "engine/time/clock.h"

namespace client {

REGISTER_TYPE(AnimatorDelay)

void AnimatorDelay::Update() {
  timeElapsed += Time::Delta();
  if (timeElapsed < delay) return;
  animator->SetEnabled(true);
  Destroy();
}

}  // namespace client
