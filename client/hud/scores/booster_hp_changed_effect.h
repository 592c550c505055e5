// A score hits a character: platform and character are shaken, and the health bar falls.
#pragma once

#include <vector>

#include "client/hud/scores/fly_to_player_behaviours.h"
#include "engine/draw/image.h"

namespace client {

// One instance plays one hit and then destroys itself. The punches run side by side, so the
// longest of the durations below decides how long it lives: 1, 0.5 and 2 seconds would give 2.
class BoosterHpChangedEffect : public PostMergeFlyToBoosterScoreBehaviour::BaseEffect {
 public:
  void Play(SceneObject& boosterTarget, SceneObject& boosterPlatform,
            lockstep::PlayerHandle targetPlayer, int score) override;
  void OnCreated() override;

 private:
  float platformPositionPunchDuration = 1;
  // Play multiplies this by -1 when the local human player is hit, so the values describe the hit
  // on the other side.
  Vector3 platformPositionPunchStrength = One;
  int platformPositionPunchVibrato = 10;
  // With the default of 10, Play hands over an elasticity of 1.
  float platformPositionPunchElasticity = 10;  // above 1 counts as 1
  Ease platformPositionPunchEase = Ease::Unset;
  float platformPunchDuration = 1;
  Vector3 platformPunchStrength = One;  // degrees
  int platformPunchVibrato = 10;
  float platformPunchElasticity = 10;
  Ease platformPunchEase = Ease::Unset;
  float boosterPunchDuration = 1;
  Vector3 boosterPunchStrength = One;  // degrees
  int boosterPunchVibrato = 10;
  float boosterPunchElasticity = 10;
  Ease boosterPunchEase = Ease::Unset;
  // OnCreated sets their alpha to 0 and keeps the rest of their colour.
  std::vector<Ref<Image>> fadeImages;

  friend FIELDS_OF(BoosterHpChangedEffect, BaseEffect, platformPositionPunchDuration,
                   platformPositionPunchStrength, platformPositionPunchVibrato,
                   platformPositionPunchElasticity, platformPositionPunchEase,
                   platformPunchDuration, platformPunchStrength, platformPunchVibrato,
                   platformPunchElasticity, platformPunchEase, boosterPunchDuration,
                   boosterPunchStrength, boosterPunchVibrato, boosterPunchElasticity,
                   boosterPunchEase, fadeImages)
};

}  // namespace client
