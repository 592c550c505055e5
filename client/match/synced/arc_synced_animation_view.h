// Something that flies along an arc to its target, tumbling, in step with the match. A subclass knows the
// target, and from where it comes.
#pragma once

#include "client/match/synced/base_synced_animation.h"
#include "engine/effects/spline.h"
#include "engine/math/curve.h"
#include "lockstep/math/fixed_vector.h"

namespace client {

class ArcSyncedAnimationView : public BaseSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  void Set(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
           const std::string& animationName, const simulation::Timer& timer) override;
  virtual lockstep::FixedVector2 GetTarget(const simulation::Frame& f,
                                           lockstep::EntityHandle contextEntity) const = 0;
  virtual Vector3 GetOrigin(const simulation::Frame& f, lockstep::EntityHandle contextEntity) const;
  // Whether the arc is stretched from the origin to the target. Otherwise it keeps its shape, and all of
  // the view moves to the target.
  virtual bool OverrideSplinePosition() const { return false; }

  void Set(float position01);
  void RandomizeBaseRotation();

 protected:
  Ref<Spline> spline;

 private:
  Ref<SceneObject> splineStartPosition, splineTargetPosition;
  Ref<SceneObject> movingTransform;
  Curve splineMovementCurve, splineScaleCurve;  // of progress, from 0 to 1
  Curve rotationCurveX, rotationCurveY;         // in whole turns
  Quaternion baseRotation;

  friend FIELDS_OF(ArcSyncedAnimationView, BaseSyncedAnimation, spline, splineStartPosition,
                   splineTargetPosition, movingTransform, splineMovementCurve, splineScaleCurve,
                   rotationCurveX, rotationCurveY)
};

}  // namespace client
