/*
 * Carries one object along a spline, with its scale and turn read from curves. SetUp fixes the
 * ends of the arc, or the place of the whole view, and draws a random turn. After that each Set
 * poses by the timer's progress alone.
 */
#include "client/match/synced/arc_synced_animation_view.h"

#include "client/match/views/entity_pose.h"
#include "engine/math/random.h"
#include "engine/scene/scene_object.h"
#include "simulation/rules/game_helper.h"

namespace client {

void ArcSyncedAnimationView::SetUp(const simulation::Frame& f,
                                   lockstep::EntityHandle contextEntity) {
  // Read once: Set does not ask again, so a target that moves later is not followed.
  const Vector3 target = ToWorld(GetTarget(f, contextEntity));
  if (OverrideSplinePosition()) {
    splineStartPosition->SetWorldPosition(GetOrigin(f, contextEntity));
    splineTargetPosition->SetWorldPosition(target);
  } else {
    Object().SetWorldPosition(target);
  }
  RandomizeBaseRotation();
}

Vector3 ArcSyncedAnimationView::GetOrigin(const simulation::Frame&, lockstep::EntityHandle) const {
  return Object().WorldPosition();
}

void ArcSyncedAnimationView::Set(const simulation::Frame&, lockstep::EntityHandle,
                                 const std::string&, const simulation::Timer& timer) {
  Set(lockstep::ToFloat(simulation::TimerHelper::Get01(timer)));
}

void ArcSyncedAnimationView::Set(float position01) {
  // Without a spline the view stays as SetUp left it.
  if (!spline) return;
  movingTransform->SetWorldPosition(spline->PositionAt(splineMovementCurve.At(position01)));
  movingTransform->SetScale(One * splineScaleCurve.At(position01));
  // A curve value of 0.25 is a turn of 90 degrees, combined with the base drawn in SetUp.
  movingTransform->SetWorldRotation(
      baseRotation * Quaternion::FromAngles({rotationCurveX.At(position01) * 360,
                                             rotationCurveY.At(position01) * 360, 0}));
}

// Each one tumbles in its own way.
void ArcSyncedAnimationView::RandomizeBaseRotation() {
  baseRotation =
      Quaternion::FromAngles({Random::Range(0, 360), Random::Range(0, 360), Random::Range(0, 360)});
}

}  // namespace client
