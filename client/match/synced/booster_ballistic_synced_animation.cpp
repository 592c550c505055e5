/*
 * Flies a booster along a spline while the animator of the base class plays. SetUp reads origin
 * and destination from the entity's state and puts the ends of the spline there. Each Set then
 * gives the same timer to the animator and to the flight, so the two stay in step.
 */
#include "client/match/synced/booster_ballistic_synced_animation.h"

#include "client/match/views/entity_pose.h"
#include "engine/scene/type.h"
#include "simulation/rules/game_helper.h"

namespace client {

REGISTER_TYPE(BoosterBallisticSyncedAnimation)

void BoosterBallisticSyncedAnimation::SetUp(const simulation::Frame& f,
                                            lockstep::EntityHandle contextEntity) {
  boosterObject->Object().SetPosition({});
  InitSpline(f, contextEntity, *boosterObject);
}

void BoosterBallisticSyncedAnimation::InitSpline(const simulation::Frame& f,
                                                 lockstep::EntityHandle contextEntity,
                                                 const Booster& boosterComp) {
  const auto& state = f.Get<simulation::BallisticBoosterState>(contextEntity);
  // May be null; Set(float) then turns `target` instead.
  rotationTarget = boosterComp.RotationPivot;
  AdjustSpline(ToWorld(state.origin), ToWorld(state.destination));
}

void BoosterBallisticSyncedAnimation::AdjustSpline(Vector3 start, Vector3 end) {
  // Only the first and the last point are moved, and there must be at least one.
  const auto points = Spline->Points();
  points.front()->Object().SetWorldPosition(start);
  points.back()->Object().SetWorldPosition(end);
}

void BoosterBallisticSyncedAnimation::Set(const simulation::Frame& f,
                                          lockstep::EntityHandle contextEntity,
                                          const std::string& animationName,
                                          const simulation::Timer& timer) {
  AnimatorSyncedAnimation::Set(f, contextEntity, animationName, timer);
  Set(lockstep::ToFloat(simulation::TimerHelper::Get01(timer)));
}

void BoosterBallisticSyncedAnimation::Set(float t) {
  if (!target) return;
  if (!rotationTarget) rotationTarget = target;
  // Scale and turns go by the way, not by the time: where the curve gives 0.8 at t = 0.5, they are
  // read at 0.8. A curve that overshoots to 1.1 is held at 1, the end of the spline.
  const float way = Clamp01(curve.At(t));
  target->SetWorldPosition(Spline->PositionAt(way));
  target->SetWorldRotation(Spline->RotationAt(way) * Quaternion::FromAngles({90, 0, 0}));
  target->SetScale(One * scaleCurve.At(way));
  rotationTarget->SetRotation(
      Quaternion::FromAngles({rotations[0].At(way), rotations[1].At(way), rotations[2].At(way)}));
}

// Goes through the same curve and clamp as Set(float), but moves nothing.
Vector3 BoosterBallisticSyncedAnimation::GetPosition(float t) const {
  return Spline->PositionAt(Clamp01(curve.At(t)));
}

}  // namespace client
