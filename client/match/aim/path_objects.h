// A row of small things along a spline, which flow along it without end.
//
//   {"class": "PathObjects", "Prefab": "match/aim/dot", "MaxObjects": 30, "SegmentLength": 0.5,
//    "Spline": "../Arc", "Speed": 0.4, "Scale": [[0, 0.6], [1, 1]]}
//
//   path->Init(dotMaterial);
//   path->SetAlpha(0.8f);
#pragma once

#include <vector>

#include "client/core/behaviours/previewable_tween.h"
#include "engine/data/asset.h"
#include "engine/draw/material.h"
#include "engine/effects/spline_follower.h"
#include "engine/math/curve.h"

namespace client {

class PathObjects : public PreviewableTween {
 public:
  Asset<SplineFollower> Prefab;  // has a mesh renderer
  int MaxObjects = 0;
  float SegmentLength = 0;  // from one to the next
  Ref<engine::Spline> Spline;
  float Speed = 0;            // seconds in which one comes to where the next one was; 0: they stand
  Curve Scale;                // along the spline, from 0 to 1
  bool StretchToEnd = false;  // all of them, evenly over the whole spline

  // Makes the objects, all with one copy of that material, and lets them flow.
  void Init(const Asset<Material>& newMaterial);
  void CreateObjects();
  // Places them, the first one `t` from the beginning of the spline.
  void ManualUpdate(float t);
  void SetAlpha(float alpha);

  Tween GetPreviewTween(int index) override;

  // For tools: a fresh set, and its end.
  void Test();
  void StopTest();
  static void Describe(Type<PathObjects>& type);

  void OnDestroyed() override;

 private:
  float Spacing() const;
  int ShownCount() const;

  std::vector<Ref<SplineFollower>> objects;
  float animationOffset = 0;
  Asset<Material> material;

  friend FIELDS_OF(PathObjects, PreviewableTween, Prefab, MaxObjects, SegmentLength, Spline, Speed,
                   Scale, StretchToEnd)
};

}  // namespace client
