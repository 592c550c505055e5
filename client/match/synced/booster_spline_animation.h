// The flight of a shot that is thrown over the board, along a spline that the catalogue's entry of
// its type names. It keeps the match's time.
//
// Its spline has two points, which are put to where the flight begins and ends.
#pragma once

#include <array>

#include "client/core/behaviours/previewable_tween.h"
#include "client/match/views/bubble_prefab.h"
#include "client/match/views/i_synced_animation.h"
#include "engine/data/values.h"
#include "engine/effects/spline.h"
#include "simulation/schema/events.h"

namespace client {

class BoosterSplineAnimation : public PreviewableTween, public ISyncedAnimation {
 public:
  Ref<engine::Spline> Spline;
  engine::Curve Curve;                     // the place on the spline, by time
  engine::Curve ScaleCurve;                // by the place; ends at 1
  std::array<engine::Curve, 3> Rotations;  // angles of what is turned, by the place

  // Moves `transform`; a character turns about its own pivot.
  void Initialize(const simulation::EventBubbleLaunched& e, SceneObject& transform,
                  BubblePrefab& bubblePrefab);

  bool IsPlaying() const override { return isPlaying; }
  void Play(int currentFrameNumber) override;
  void OnUpdate(int currentFrameNumber) override;
  void Dispose() override;

  virtual void AdjustSpline(Vector3 start, Vector3 end);
  void UpdateAnimation(float t);
  Tween GetPreviewTween(int index) override;

 private:
  void EvaluateSplineOnTargets(float v);

  Ref<SceneObject> Target, RotationTarget;
  float duration = 1;  // seconds
  float previewAnimTime = 0;
  int startFrame = 0;
  bool isPlaying = false;

  friend FIELDS_OF(BoosterSplineAnimation, PreviewableTween, Spline, Curve, ScaleCurve, Rotations)
};

// A flight of one shape, wherever it is to land: VizodO then goes his own ways.
class VizodOBoosterSplineAnimation : public BoosterSplineAnimation {
 public:
  std::array<Vector3, 2> Offsets;  // of its ends, from where it begins

  void AdjustSpline(Vector3 start, Vector3 end) override;

 private:
  friend FIELDS_OF(VizodOBoosterSplineAnimation, BoosterSplineAnimation, Offsets)
};

}  // namespace client
