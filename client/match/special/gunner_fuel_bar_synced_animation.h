/*
 * Declares a synced animation with a fill image, a text and a root for dividers. SetUp gets the
 * frame and the entity it belongs to; Set also gets the animation's name and its timer.
 */
#pragma once

#include <string>

#include "client/match/synced/animator_synced_animation.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

// How much the Gunner has still to fire: a bar with a part for each shot.
class GunnerFuelBarSyncedAnimation : public AnimatorSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  void Set(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
           const std::string& animationName, const simulation::Timer& timer) override;

 private:
  Ref<Image> timerFillImage;
  Ref<Label> timerFillText;
  std::string timerTextFormat = "{0}%";
  Asset<SceneObject> dividerPrefab;
  Ref<UiObject> dividersRoot;
  float fuelBarInitialFillAmount = 1;
  float fuelBarInitialPercentage = 100;
  // Not in the field list below, unlike the other members, so it is state of the run and not
  // prefab data.
  uint8_t initialProjectileCount = 0;

  friend FIELDS_OF(GunnerFuelBarSyncedAnimation, AnimatorSyncedAnimation, timerFillImage,
                   timerFillText, timerTextFormat, dividerPrefab, dividersRoot,
                   fuelBarInitialFillAmount, fuelBarInitialPercentage)
};

}  // namespace client
