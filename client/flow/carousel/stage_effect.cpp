/*
 * Looks for a particle system on its own object if none was assigned, and plays it only where one
 * exists.
 */
#include "client/flow/carousel/stage_effect.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(StageEffect)

void StageEffect::OnStarted() {
  if (!SwitchEffect) SwitchEffect = Object().Find<ParticleSystem>();
  HasEffect = SwitchEffect.Get() != nullptr;
}

void StageEffect::Play() {
  if (HasEffect) SwitchEffect->Play();
}

}  // namespace client
