#pragma once

#include "client/match/views/bubble.h"
#include "engine/data/values.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/tween/ease.h"
#include "simulation/schema/events.h"

namespace client::Bubbles {

// A marble. Those of the active player's colour turn over as the turn starts, row by row.
class Normal : public Bubble {
 public:
  Asset<SceneObject> LaunchEffect;
  float RevolutionDuration = 3;       // seconds
  float RotationDelayPerRow = 0.01f;  // seconds
  Ease RotationEase = Ease::InOutCubic;

  void OnLaunched() override;
  void SetActiveState(bool active) override;
  void OnStarted() override;

 private:
  void handleTurnStarted(const simulation::EventTurnStarted& e);

  Asset<Material> activeMaterial, inactiveMaterial;  // in a tray
  Ref<SceneObject> pivot;
  uint8_t subType = 0;
  Ref<MeshRenderer> meshRenderer;

  friend FIELDS_OF(Normal, Bubble, LaunchEffect, RevolutionDuration, RotationDelayPerRow,
                   RotationEase, activeMaterial, inactiveMaterial)
};

}  // namespace client::Bubbles
