// Trophies burst out around a point, then fly one after the other into the counter.
#pragma once

#include <optional>
#include <vector>

#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/scene/ui_object.h"
#include "engine/time/task.h"
#include "engine/tween/ease.h"

namespace client {

class TrophyRewardVfx : public Component {
 public:
  // Does nothing while one is under way.
  Task<> PlayEffect();
  // Until the effect that is under way has landed one; at once if it has, or if there is none.
  Task<> WaitForFirstAnimationToComplete();

  Task<> Explode();
  Task<> TravelToTarget();
  Task<> TravelAndDestroyTrophy(Ref<UiObject> trophy);
  void ClearTrophies();

 private:
  void noteLanding();

  Ref<UiObject> target;
  Asset<UiObject> trophyPrefab;
  Asset<SceneObject> trophyParticleEffect;  // where one lands
  int particlesAmount = 10;
  float minRadius = 0.01f;
  float maxRadius = 1;
  float delayBetweenExplodeAndTravel = 0;
  float delayBetweenCreation = 1;
  float explosionScale = 1;
  Ease explosionEase = Ease::OutQuad;
  float explosionDuration = 0;
  float delayBetweenTravels = 1;
  float travelDuration = 0;
  float scaleAtTarget = 0;
  Ease travelEase = Ease::OutQuad;

  std::vector<Ref<UiObject>> trophiesObjectList;
  std::optional<TaskSource<>> firstAnimationCompletionSource;
  bool isAnimating = false;
  bool hasLanded = false;  // one of the effect that is under way

  friend FIELDS_OF(TrophyRewardVfx, Component, target, trophyPrefab, trophyParticleEffect,
                   particlesAmount, minRadius, maxRadius, delayBetweenExplodeAndTravel,
                   delayBetweenCreation, explosionScale, explosionEase, explosionDuration,
                   delayBetweenTravels, travelDuration, scaleAtTarget, travelEase)
};

}  // namespace client
