#pragma once

#include <vector>

#include "client/match/characters/booster_bubble.h"
#include "engine/effects/particle_system.h"
#include "engine/effects/spline.h"

namespace simulation {
class Frame;
}

namespace client::Boosters {

// Starts by himself, and keeps his shots ready around him.
class Engineer : public BoosterBubble {
 public:
  void OnAutoLaunch() override { PlayEffects(); }
  void PlayEffects();
  // Where one of his shots waits, in the world.
  Vector3 GetProjectileIdleLocation(const simulation::Frame& f,
                                    lockstep::EntityHandle projectileEntity) const;

 private:
  std::vector<Ref<ParticleSystem>> confirmEffects;
  Ref<Spline> projectileIdleLocationSpline;
  float powerSfxDelay = 0.3f;  // seconds

  friend FIELDS_OF(Engineer, BoosterBubble, confirmEffects, projectileIdleLocationSpline,
                   powerSfxDelay)
};

}  // namespace client::Boosters
