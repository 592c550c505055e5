/*
 * Flies a launched bubble or booster along a spline, timed by the match's frame numbers.
 * Initialize works out the duration, stretches the spline and puts the object at its start; Play
 * then notes the first frame, and OnUpdate poses by the frames since. UpdateAnimation is the one
 * way to a pose, for the match and for the preview tween alike.
 */
#include "client/match/synced/booster_spline_animation.h"

#include "client/match/booster.h"
#include "client/match/match_frames.h"
#include "client/match/views/entity_pose.h"
#include "client/match/views/synced_tween_animation.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"
#include "simulation/rules/bubble_helper.h"

namespace client {

REGISTER_TYPE(BoosterSplineAnimation)
REGISTER_TYPE(VizodOBoosterSplineAnimation)

void BoosterSplineAnimation::Initialize(const simulation::EventBubbleLaunched& e,
                                        SceneObject& transform, BubblePrefab& bubblePrefab) {
  const simulation::Frame& f = PredictedFrame(*e.Game);
  const auto* launch = f.TryGet<simulation::LaunchAnimation>(e.Entity);
  const auto* bubble = f.TryGet<simulation::Bubble>(e.Entity);
  // Each step of this lookup may come out empty; the duration is then asked for with null flights.
  const auto* config = bubble ? f.GameDataCache().ConfigOf(bubble->Type) : nullptr;
  const auto* flights = config ? f.FindAsset(config->BallisticPathLut) : nullptr;
  // The time comes from the simulation's own helper, and a shot without a LaunchAnimation counts
  // with speed 1.
  duration = lockstep::ToFloat(simulation::AnimationHelper::SplineAnimationDuration(
      f, e.originPosition, e.Destination, launch ? launch->Speed : 1, flights));

  Target = transform;
  RotationTarget = bubblePrefab.Booster && bubblePrefab.Booster->RotationPivot
                       ? bubblePrefab.Booster->RotationPivot
                       : Target;
  AdjustSpline(ToWorld(e.originPosition), ToWorld(e.Destination));
  // Needs the targets and the spline from above. It puts the object at the start even before Play
  // is called.
  UpdateAnimation(0);
}

void BoosterSplineAnimation::Play(int currentFrameNumber) {
  startFrame = currentFrameNumber;
  isPlaying = true;
}

void BoosterSplineAnimation::OnUpdate(int currentFrameNumber) {
  if (!isPlaying) return;
  // Worked out from the start frame and not added up, so a skipped update does not make the flight
  // longer.
  const float t = SyncedAnimationsHelper::CalculateTime01(startFrame, currentFrameNumber, duration);
  UpdateAnimation(t);
  // Only after the pose, so that the end of the flight is shown too.
  if (t >= 1) isPlaying = false;
}

void BoosterSplineAnimation::Dispose() {
  Object().Destroy();
  isPlaying = false;
}

void BoosterSplineAnimation::AdjustSpline(Vector3 start, Vector3 end) {
  const std::vector<SplinePoint*> points = Spline->Points();
  points.front()->Object().SetWorldPosition(start);
  points.back()->Object().SetWorldPosition(end);
}

// The real destination is left out. From (1, 2, 0) with offsets (0, 0, 0) and (0, 5, 0), he flies
// to (1, 7, 0), wherever the shot lands. The duration still comes from the event's destination.
void VizodOBoosterSplineAnimation::AdjustSpline(Vector3 start, Vector3) {
  BoosterSplineAnimation::AdjustSpline(start + Offsets[0], start + Offsets[1]);
}

void BoosterSplineAnimation::UpdateAnimation(float t) {
  previewAnimTime = t;
  // The time is kept even when nothing is left to move, so OnUpdate can still come to its end.
  if (Target) EvaluateSplineOnTargets(Clamp01(Curve.At(t)));
}

void BoosterSplineAnimation::EvaluateSplineOnTargets(float v) {
  Target->SetWorldPosition(Spline->PositionAt(v));
  Target->SetWorldRotation(Spline->RotationAt(v) * Quaternion::About(Right, 90));  // head first
  Target->SetScale(One * ScaleCurve.At(v));
  SceneObject& turned = RotationTarget ? *RotationTarget : *Target;
  turned.SetAngles({Rotations[0].At(v), Rotations[1].At(v), Rotations[2].At(v)});
}

Tween BoosterSplineAnimation::GetPreviewTween(int) {
  previewAnimTime = 0;
  const Ref<BoosterSplineAnimation> self(*this);  // what flies may outlive it
  // With the component gone this gives 1, the tween's end value, and the setter does nothing.
  return Animate<float>([self] { return self ? self->previewAnimTime : 1; },
                        [self](float t) {
                          if (self) self->UpdateAnimation(t);
                        },
                        1, duration)
      .SetTarget(Target);
}

}  // namespace client
