// What belongs to the laser besides its line: a copy of the loaded bubble at its start and a ghost of
// it where it will stick, rays around that, and a spark on each wall that the way touches.
#pragma once

#include <vector>

#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/draw/material.h"
#include "engine/scene/scene_object.h"
#include "simulation/schema/events.h"

namespace client {

class LaserTargetBubbleView : public Component {
 public:
  void Init();
  void Set(Vector3 startingPoint, Vector3 endingPoint, const std::vector<Vector3>& impactPoints,
           Quaternion startingBubbleRotation);
  void Hide();

  void OnDestroyed() override;

 private:
  void HandleBubbleSelectedInTray(const simulation::EventBubbleSelectedInTray& e);
  void CreateSelectedBubble(BubbleType armed, uint8_t subtype);
  void CreateEdgesBubble();
  SceneObject& CreateBubbleCopy();
  void SetStartingBubble(Vector3 startingPoint, Quaternion startingPointRotation);
  void SetEndingBubble(Vector3 endingPoint);
  void SetImpactEffectsPool(int effectCount);
  void UpdateImpactEffectPosition(SceneObject& effect, Vector3 from, Vector3 impactPoint);
  void ResetImpactEffects();

  Asset<Material> targetBubbleMaterial;  // of the ghost
  Asset<SceneObject> laserRaysPrefab;
  Asset<SceneObject> laserImpactPrefab;
  int minImpactEffects = 2;  // as many are always kept
  float haloScale = 1;       // of both copies
  float raysZOffset = 0;
  float impactZOffset = 0;

  Ref<SceneObject> startingBubble, endingBubble, laserRays;
  Asset<SceneObject> selectedBubble;  // the template of what is loaded
  std::vector<Ref<SceneObject>> impactEffects;

  friend FIELDS_OF(LaserTargetBubbleView, Component, targetBubbleMaterial, laserRaysPrefab,
                   laserImpactPrefab, minImpactEffects, haloScale, raysZOffset, impactZOffset)
};

}  // namespace client
