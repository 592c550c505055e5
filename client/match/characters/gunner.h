#pragma once

#include <vector>

#include "client/match/characters/booster_bubble.h"
#include "client/match/per_bubble_config.h"
#include "engine/effects/particle_system.h"
#include "simulation/schema/events.h"

namespace client::Boosters {

// Fires from the pod at what the player marks.
class Gunner : public BoosterBubble {
 public:
  Vector3 GetAimPosition() const;  // the muzzle, in the world
  // The player has said yes.
  void OnConfirmedPopup(const simulation::Frame& f);

  bool UseCustomTwoStepConfirmationLocation() const override { return true; }
  Vector3 TwoStepConfirmationLocation() const override { return twoStepConfirmationPosition; }

  void OnStarted() override;

 private:
  void handleGameStateChanged(const simulation::EventGameStateChanged& e);

  Ref<SceneObject> aimPosition, twoStepConfirmationAnchor;
  std::vector<Ref<ParticleSystem>> confirmEffects;
  Asset<ColorPerBubbleConfig> config;
  Vector3 twoStepConfirmationPosition;  // where the anchor was as the match began

  friend FIELDS_OF(Gunner, BoosterBubble, aimPosition, twoStepConfirmationAnchor, confirmEffects,
                   config)
};

}  // namespace client::Boosters
