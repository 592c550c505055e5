// What a detonator shows: it works itself up, and shoots at one bubble after another.
#pragma once

#include "client/match/synced/animator_synced_animation.h"
#include "engine/effects/line_renderer.h"
#include "engine/effects/particle_system.h"

namespace client {

class DetonatorActivationSyncedAnimation : public AnimatorSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;

 private:
  friend FIELDS_OF(DetonatorActivationSyncedAnimation, AnimatorSyncedAnimation)
};

// A beam that grows up to the target, and then a burst there.
class DetonatorProjectileSyncedAnimation : public BaseSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  void Set(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
           const std::string& animationName, const simulation::Timer& timer) override;

 private:
  Ref<LineRenderer> lineRenderer;
  Ref<ParticleSystem> vfx;
  float stayStart = 0.5f;  // the part of the time after which the beam is there

  Vector3 sourceWorldCoord, targetWorldCoord;

  friend FIELDS_OF(DetonatorProjectileSyncedAnimation, BaseSyncedAnimation, lineRenderer, vfx,
                   stayStart)
};

}  // namespace client
