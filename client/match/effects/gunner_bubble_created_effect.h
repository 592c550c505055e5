#pragma once

#include <vector>

#include "client/match/per_bubble_config.h"
#include "engine/effects/particle_system.h"

namespace client {

// A bubble that the Gunner has hit becomes another one.
class GunnerBubbleCreatedEffect : public Component {
 public:
  void Set(const simulation::Frame& f, BubbleType type, uint8_t subtype);

 private:
  Asset<ColorPerBubbleConfig> colorConfig;
  std::vector<Ref<ParticleSystem>> particleSystems;

  friend FIELDS_OF(GunnerBubbleCreatedEffect, Component, colorConfig, particleSystems)
};

}  // namespace client
