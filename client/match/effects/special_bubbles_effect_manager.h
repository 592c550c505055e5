// Shows what special play earns: stars that fly from a match into the booster's pod, and a multiplier
// that flies to its player's score. There is one in the match's scene.
#pragma once

#include "client/match/effects/booster_fill_effect.h"
#include "client/match/effects/multiplier_effect.h"
#include "simulation/schema/events.h"

namespace client {

class SpecialBubblesEffectManager : public Component {
 public:
  void HandleBoosterChargedFromMatch(const simulation::EventBoosterChargedFromMatch& e);
  void HandleMultiplierCollected(const simulation::EventMultiplierCollected& e);

  void OnCreated() override;

 private:
  Asset<BoosterFillEffect> boosterFillEffectPrefab;
  float boosterFillEffectBaseScale = 0.5f;
  float boosterFillItemDelay = 0.05f;  // seconds between the stars of one match
  Asset<MultiplierEffect> multiplierEffect;
  Color localPlayerColor, remotePlayerColor;

  friend FIELDS_OF(SpecialBubblesEffectManager, Component, boosterFillEffectPrefab,
                   boosterFillEffectBaseScale, boosterFillItemDelay, multiplierEffect,
                   localPlayerColor, remotePlayerColor)
};

}  // namespace client
