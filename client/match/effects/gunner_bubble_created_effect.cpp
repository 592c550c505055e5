/*
 * Gives the particle systems of the effect the single colour that the config holds for the
 * bubble's type and subtype, passing over empty references.
 */
#include "client/match/effects/gunner_bubble_created_effect.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(GunnerBubbleCreatedEffect)

void GunnerBubbleCreatedEffect::Set(const simulation::Frame& f, BubbleType type, uint8_t subtype) {
  const Color color = colorConfig->Get(f, type, subtype);
  for (const Ref<ParticleSystem>& particles : particleSystems)
    if (particles) particles->Colors = {color};
}

}  // namespace client
