#pragma once

#include "client/flow/bars/inventory_display.h"
#include "client/flow/bars/particle_attractor_linear.h"

namespace client {

// What was collected flies into its counter, which counts it.
//
// Its particle system has PlaysByItself and TakesAlong off: Init says how many there are, and they
// fly through the world.
class CollectionEffect : public Component {
 public:
  // `coinValue`: what each of them adds, until the last one leads to `finalValue`.
  void Init(int count, Vector3 startingPositions, InventoryDisplay& inventoryDisplay, int coinValue,
            int finalValue);

 private:
  Ref<ParticleSystem> Particles;
  Ref<ParticleAttractorLinear> Attractor;

  friend FIELDS_OF(CollectionEffect, Component, Particles, Attractor)
};

// Marks an effect that can be looked at alone, for who makes it. The game takes no notice.
class ParticleSystemPreviewer : public Component {
 private:
  friend FIELDS_OF(ParticleSystemPreviewer, Component)
};

}  // namespace client
