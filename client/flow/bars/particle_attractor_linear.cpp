/*
 * Pulls each particle towards Target after every update and reports each arrival once.
 */
#include "client/flow/bars/particle_attractor_linear.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ParticleAttractorLinear)

void ParticleAttractorLinear::Init() {
  particles = Object().Find<ParticleSystem>();
  // Without a burst the count stays 0, and no arrival is reported as the last.
  if (!particles->Bursts.empty()) particleCount = static_cast<int>(particles->Bursts[0].Count.High);
}

void ParticleAttractorLinear::AfterUpdate() {
  if (!Target) return;
  const Vector3 goal = Target->WorldPosition();
  int arrivals = 0;
  for (Particle& particle : particles->Particles()) {
    const float age = particle.Progress();
    // At 0.25 a particle 8 away goes 2, then 1.5 of the remaining 6.
    particle.Position = particle.Position + (goal - particle.Position) * Acceleration.At(age);
    // Custom marks those already counted.
    if (particle.Custom[0] > 0 || age < ArrivalEffectLifetimePercentage) continue;
    particle.Custom = {1, 1, 1, 1};
    ++arrivals;
  }
  for (; arrivals > 0; --arrivals) OnArrivalEffect.Raise(--particleCount == 0);
}

}  // namespace client
