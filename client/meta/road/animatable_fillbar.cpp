/*
 * Flashes the background with an endless tween to white and back; Stop kills it before restoring
 * the colour saved at creation, or the tween would paint over it.
 */
#include "client/meta/road/animatable_fillbar.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(AnimatableFillbar)

void AnimatableFillbar::Play() {
  KillTweens(background);
  ColorTo(*background, White, flashDuration).SetLoops(-1, Loop::Yoyo);
}

void AnimatableFillbar::Stop() {
  KillTweens(background);
  background->SetColor(backgroundColor);
}

}  // namespace client
