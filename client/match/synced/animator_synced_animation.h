#pragma once

#include "client/match/synced/base_synced_animation.h"
#include "engine/effects/animator.h"

namespace client {

// One that an animator plays. The match's animation is the name of its state.
class AnimatorSyncedAnimation : public BaseSyncedAnimation {
 public:
  Ref<engine::Animator> Animator;

  void Set(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
           const std::string& animationName, const simulation::Timer& timer) override;

 private:
  friend FIELDS_OF(AnimatorSyncedAnimation, BaseSyncedAnimation, Animator)
};

}  // namespace client
