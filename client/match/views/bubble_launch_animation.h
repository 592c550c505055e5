// A shot's flight from the launcher to its cell, off the walls.
#pragma once

#include "client/match/views/bubble_prefab.h"
#include "client/match/views/synced_tween_animation.h"
#include "simulation/schema/events.h"

namespace client {

class BubbleLaunchAnimation : public SyncedTweenAnimation {
 public:
  // `layerMask`: the layers of the match's physics that stop a shot.
  void Initialize(SceneObject& transform, BubblePrefab& newBubble,
                  const simulation::EventBubbleLaunched& e, int layerMask, Ease ease);
  void Dispose() override;

 protected:
  engine::Tween Tween() const override { return tween; }
  void OnAnimationFinished() override;

 private:
  Sequence tween;
  Ref<BubblePrefab> bubble;
};

}  // namespace client
