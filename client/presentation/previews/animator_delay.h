// Holds an animator back for a while, so that figures side by side don't move in step.
#pragma once

#include "client/names.h"
#include "engine/effects/animator.h"

namespace client {

class AnimatorDelay : public Component {
 public:
  void OnStarted() override { animator->SetEnabled(false); }
  void Update() override;

 private:
  float delay = 1;  // in seconds
  Ref<Animator> animator;
  float timeElapsed = 0;

  friend FIELDS_OF(AnimatorDelay, Component, delay, animator)
};

}  // namespace client
