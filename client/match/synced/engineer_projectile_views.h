// The bubbles that the Engineer shoots, each in three steps: out of the character to where it waits, the
// waiting, and the flight to its target.
#pragma once

#include "client/match/synced/arc_synced_animation_view.h"

namespace client {

// From the pod's pivot to the waiting place. Both ends are read once in SetUp, and each Set only
// moves the object between them.
class EngineerProjectileLoadView : public BaseSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  void Set(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
           const std::string& animationName, const simulation::Timer& timer) override;
  // Moves the ends and nothing else; the object follows with the next Set.
  void UpdateSpline(Vector3 originPosition, Vector3 targetPosition);

 private:
  Ref<SceneObject> trailEffect;
  Ref<SceneObject> movingObject;
  // Objects that mark the two ends of `spiralSpline`; they are placed in world coordinates.
  Ref<SceneObject> splineStart, splineEnd;
  Ref<Spline> spiralSpline;

  friend FIELDS_OF(EngineerProjectileLoadView, BaseSyncedAnimation, trailEffect, movingObject,
                   splineStart, splineEnd, spiralSpline)
};

class EngineerProjectileIdleView : public BaseSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  // Empty because waiting looks the same at any time of the timer, but needed, since the base
  // class leaves it pure.
  void Set(const simulation::Frame&, lockstep::EntityHandle, const std::string&,
           const simulation::Timer&) override {}

 private:
  Ref<SceneObject> movingObject;

  friend FIELDS_OF(EngineerProjectileIdleView, BaseSyncedAnimation, movingObject)
};

// The base class moves, scales and turns the projectile; this one only supplies the two ends and
// looks after the trail.
class EngineerProjectileLaunchView : public ArcSyncedAnimationView {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  lockstep::FixedVector2 GetTarget(const simulation::Frame& f,
                                   lockstep::EntityHandle contextEntity) const override;
  Vector3 GetOrigin(const simulation::Frame& f,
                    lockstep::EntityHandle contextEntity) const override;
  // Both ends differ from shot to shot. With false, GetOrigin would not be asked, and the whole
  // view would jump to the target.
  bool OverrideSplinePosition() const override { return true; }

 private:
  // Off during SetUp and on again a frame later.
  Ref<SceneObject> trailEffect;

  friend FIELDS_OF(EngineerProjectileLaunchView, ArcSyncedAnimationView, trailEffect)
};

}  // namespace client
