#pragma once

#include "client/core/behaviours/rotate.h"
#include "client/match/characters/booster_bubble.h"
#include "engine/data/values.h"

namespace client::Boosters {

// Rodiv drills through the board, and grows with each hit.
class Piercer : public BoosterBubble {
 public:
  void SetEntityHandle(lockstep::EntityHandle newEntity) override;
  void OnPreLaunch() override;
  void OnLaunched() override;
  void OnCreated() override;
  void Update() override;

 private:
  Ref<SceneObject> Transform;  // what grows
  Ref<client::Rotate> Rotate;  // turns it in flight
  Curve Scale;                 // by the part of its hits that it has had
  float ScaleSpeed = 1;
  bool isLaunched = false;
  int maxHits = 1;

  friend FIELDS_OF(Piercer, BoosterBubble, Transform, Rotate, Scale, ScaleSpeed)
};

}  // namespace client::Boosters
