#pragma once

#include "client/match/views/bubble.h"
#include "engine/scene/scene_object.h"

namespace client::Bubbles {

// Stabs towards what it hits.
class Spiked : public Bubble {
 public:
  void OnActionTriggered(lockstep::FixedVector2 otherPosition) override;
  void OnDestroyed() override;

 private:
  Ref<SceneObject> Pivot;  // turned towards it
  Ref<SceneObject> Spike;  // along its x axis

  friend FIELDS_OF(Spiked, Bubble, Pivot, Spike)
};

}  // namespace client::Bubbles
