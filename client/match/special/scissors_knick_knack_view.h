#pragma once

#include "client/match/synced/animator_synced_animation.h"

namespace client {

// The scissors, and a preview of the rows that they will cut.
class ScissorsKnickKnackView : public AnimatorSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  void SetEffectArea(Vector3 position, float size);

 private:
  Ref<SceneObject> EffectAreaPreviewTransform;  // a unit high
  float SizeMargin = 0;

  friend FIELDS_OF(ScissorsKnickKnackView, AnimatorSyncedAnimation, EffectAreaPreviewTransform,
                   SizeMargin)
};

}  // namespace client
