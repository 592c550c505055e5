// A half of the multiplier mode's scoreboard. Merged scores fly to it.
#pragma once

#include "client/hud/turns/default_player_ui.h"
#include "client/hud/turns/scoreboard.h"
#include "engine/effects/particle_system.h"

namespace client {

class MultiplierPlayerUI : public DefaultPlayerUI {
 public:
  Vector3 EffectAnchor() const override { return effectAnchor->WorldPosition(); }
  // The player's multiplier has risen: only now it is shown.
  void PlayMultiplierIncreasedEffect();

 private:
  Ref<Scoreboard> scoreboard;
  Ref<SceneObject> effectAnchor;
  Ref<SceneObject> multiplierIconTransform;
  Ref<ParticleSystem> multiplierEffect;
  float punchStrengthRotation = 0;  // degrees
  int punchVibration = 10;
  float effectPunchDuration = 0.5f;

  friend FIELDS_OF(MultiplierPlayerUI, DefaultPlayerUI, scoreboard, effectAnchor,
                   multiplierIconTransform, multiplierEffect, punchStrengthRotation, punchVibration,
                   effectPunchDuration)
};

}  // namespace client
