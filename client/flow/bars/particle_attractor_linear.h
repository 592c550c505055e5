#pragma once

#include "client/names.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/event.h"

namespace client {

// Beside a particle system: pulls its particles to a place in the world.
class ParticleAttractorLinear : public Component {
 public:
  Ref<SceneObject> Target;
  Event<bool> OnArrivalEffect;  // for each particle, with whether it is the last

  void Init();
  void OnStarted() override { Init(); }
  void AfterUpdate() override;

 private:
  Curve Acceleration;  // by a particle's age, 0 to 1: the part of its way that it goes in a frame
  float ArrivalEffectLifetimePercentage = 0.1f;  // from that age on it has arrived
  Ref<ParticleSystem> particles;
  int particleCount = 0;  // still on their way

  friend FIELDS_OF(ParticleAttractorLinear, Component, Target, Acceleration,
                   ArrivalEffectLifetimePercentage)
};

}  // namespace client
