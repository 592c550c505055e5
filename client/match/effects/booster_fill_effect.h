// A star that flies from the board into a booster's pod, which counts it.
#pragma once

#include "client/names.h"
#include "engine/data/values.h"

namespace client {

class BoosterFillEffect : public Component {
 public:
  Curve MoveXCurve, MoveYCurve, ScaleCurve;  // along its way, from 0 to 1
  float AnimationDuration = 1;               // seconds
  float DestroyDelay = 0.5f;                 // after its arrival
  Ref<SceneObject> EndEffect;                // shown then
  Ref<SceneObject> Star;

  // `player`: the seat of the pod.
  void Init(Vector3 position, SceneObject* newTarget, bool randomStartPosition, int newPlayer);
  void StartChaseAnimation();
  void SetProgress(float p);
  static Vector3 RandomOffset(float radius);

 private:
  void arrive();

  Ref<SceneObject> target;
  Vector3 startPosition;
  int player = 0;

  friend FIELDS_OF(BoosterFillEffect, Component, MoveXCurve, MoveYCurve, ScaleCurve,
                   AnimationDuration, DestroyDelay, EndEffect, Star)
};

}  // namespace client
