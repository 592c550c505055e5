#pragma once

#include "client/names.h"
#include "engine/effects/particle_system.h"

namespace client {

// Where a character appears: sparks, if there are any.
class StageEffect : public Component {
 public:
  bool HasEffect = false;
  void Play();
  void OnStarted() override;

 private:
  Ref<ParticleSystem> SwitchEffect;

  friend FIELDS_OF(StageEffect, Component, SwitchEffect)
};

}  // namespace client
