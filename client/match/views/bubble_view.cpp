/*
 * Keeps one bubble on the screen in step with its entity. Init() reads the entity's type and
 * dresses the prefab; after that ApplyTransform() places the object by the pose it is given,
 * unless an animation is running. There is one slot for such an animation, filled by a launch or a
 * ripple and advanced by the match's ticks; while it plays it owns the position, and when it ends
 * the poses take over again. Shakes, punches and spins use the prefab's inner transform and don't
 * need the slot.
 */
#include "client/match/views/bubble_view.h"

#include "client/core/services/service_locator.h"
#include "client/match/effects/bubble_selection_animations.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/synced/booster_spline_animation.h"
#include "client/match/views/bubble.h"
#include "client/match/views/bubble_launch_animation.h"
#include "client/match/views/bubble_prefab_overlay_animations.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/tween/tween.h"

namespace client {

REGISTER_TYPE(BubbleView)

using lockstep::ToFloat;

void BubbleView::Describe(client::Type<BubbleView>& type) {
  type.Operation("Init", &BubbleView::Init);
}

void BubbleView::OnCreated() {
  // The view removes itself, in handleEntityDestroyed, after its bubble has been told.
  ManualDisposal = true;
  OnEntityDestroyed.Add(this, &BubbleView::handleEntityDestroyed);
  const simulation::Frame* f = PredictedFrame();
  // Decided once, at creation: without a match at that moment, or with the setting off, updateView
  // isn't subscribed.
  if (f && f->BasicGameConfig().Bubble.HighlightChangedBubbles)
    SubscribeToMatch(*this, &BubbleView::updateView);
}

void BubbleView::OnDestroyed() {
  // The prefab may have been destroyed before the view, hence the check.
  if (Bubble) KillTweens(&Bubble->Object());
  endAnimation();
}

// EntityHandle must be set before this is called. Without a match it changes nothing.
void BubbleView::Init() {
  const simulation::Frame* f = PredictedFrame();
  if (!f) return;
  if (const auto* bubble = f->TryGet<simulation::Bubble>(EntityHandle)) {
    Type = bubble->Type;
    Bubble->Set(Type, bubble->SubType);
    Bubble->SetRef(EntityHandle);
  }
  // Remembered so that ApplyTransform looks up these components just for entities that had them
  // here.
  body2D = f->Has<simulation::PhysicalBody2D>(EntityHandle);
  dynamicBubble = f->Has<simulation::DynamicBubble>(EntityHandle);
  // Forgets the last place, so the next pose is applied even if it is the same.
  target.reset();
  const BubbleConfig* config = ServiceLocator::BubbleSetService().BubbleSet().BubbleDef(Type);
  boosterSplineAnimationPrefab = config ? config->BoosterSplineAnimation : nullptr;
  // A character that acts from its pod isn't there twice.
  Bubble->Object().SetActive(!config || !dynamic_cast<BubbleSelectionBoosterAnimation*>(
                                            config->OverrideBubbleIntoLauncherSpline.Get()));
}

// False as soon as the entity is gone or has become something else: a view of subtype 1 no longer
// fits when the entity's subtype turns to 2.
bool BubbleView::ShowsItsEntity(const lockstep::MatchSimulation& game) const {
  const auto* bubble = PredictedFrame(game).TryGet<simulation::Bubble>(EntityHandle);
  return bubble && bubble->Type == Type && bubble->SubType == Bubble->Subtype;
}

void BubbleView::updateView(const lockstep::CallbackUpdateView& callback) {
  const simulation::Frame& f = PredictedFrame(*callback.Game);
  if (const auto* bubble = f.TryGet<simulation::Bubble>(EntityHandle))
    HandleBubbleHighlight(*bubble);
}

void BubbleView::HandleBubbleHighlight(const simulation::Bubble& bubble) {
  Bubble->Highlight(bubble.highlight);
}

// The behaviour hears of the end while the object still exists, so OnPreDispose can use it;
// destruction comes last.
void BubbleView::handleEntityDestroyed(lockstep::MatchSimulation&) {
  OnEntityDestroyed.Remove(this, &BubbleView::handleEntityDestroyed);
  if (Bubble && Bubble->Bubble) Bubble->Bubble->OnPreDispose();
  Object().Destroy();
}

// Places the view for the given pose. An animation has precedence; if it has just ended, the slot
// is cleared and the pose is applied in this same call.
void BubbleView::ApplyTransform(const EntityPose& pose) {
  if (UpdateSyncedAnimation()) return;
  const auto isAsBefore = [&] {
    const Vector3 way = *target - pose.Position;
    const Quaternion a = Object().WorldRotation(), b = pose.Rotation;
    // 1e-10 is a squared distance, so moves below 0.00001 units count as none. The dot product of
    // the rotations is near 1 when they agree, and 0.999999 lets through about 0.16 degrees.
    return Dot(way, way) < 1e-10f && a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W > 0.999999f;
  };
  if (target && isAsBefore()) return;
  target = pose.Position;
  Object().SetWorldPosition(pose.Position);

  const simulation::Frame* f = PredictedFrame();
  if (FaceVelocity) {
    // Here the pose's rotation is not used: the body's velocity sets it, and without a body the
    // object keeps the one it has.
    const auto* body = body2D && f ? f->TryGet<simulation::PhysicalBody2D>(EntityHandle) : nullptr;
    if (body) Object().SetWorldRotation(Quaternion::Looking({0, 0, 1}, ToWorld(body->Velocity)));
    return;
  }
  Object().SetWorldRotation(pose.Rotation);
  const auto* rolling =
      dynamicBubble && f ? f->TryGet<simulation::DynamicBubble>(EntityHandle) : nullptr;
  if (!rolling) return;
  SceneObject& shown = Bubble->Object();
  const Quaternion turned =
      Quaternion::FromAngles({ToFloat(rolling->Rotation3D.X), ToFloat(rolling->Rotation3D.Y), 0});
  // Covers part of the remaining turn each time: at a speed of 10, a frame of 0.02 seconds goes a
  // fifth of the way. The clamp keeps a long frame from turning past the goal.
  shown.SetRotation(Slerp(shown.Rotation(), turned, Clamp01(Time::Delta() * Rotation3DSpeed)));
}

// ---- The one animation

bool BubbleView::UpdateSyncedAnimation() {
  // Tells whether an animation still holds the position. It gets the match's tick, not the time
  // passed, so it stays tied to the match; without a match, or once it stops playing, it is ended.
  if (!activeAnimation) return false;
  const simulation::Frame* f = PredictedFrame();
  if (f && activeAnimation->IsPlaying()) {
    activeAnimation->OnUpdate(f->Global().Ticks);
    return true;
  }
  endAnimation();
  return false;
}

void BubbleView::endAnimation() {
  if (activeAnimation) activeAnimation->Dispose();
  activeAnimation = nullptr;
  tweenAnimation.reset();
  // ApplyTransform would otherwise take a pose equal to the one before the animation for already
  // applied, and leave the object where the animation put it.
  target.reset();
}

void BubbleView::PlaySyncedAnimation(ISyncedAnimation& animation, const simulation::Frame& f) {
  // Another animation is disposed of before it loses its slot. The same one isn't, as its
  // Initialize has just prepared it and Dispose would undo that.
  if (activeAnimation && activeAnimation.Get() != &animation) activeAnimation->Dispose();
  activeAnimation = animation;
  animation.Play(f.Global().Ticks);
}

// ---- What happens on the board

void BubbleView::OnBubbleLaunched(const simulation::EventBubbleLaunched& e) {
  const simulation::Frame& f = PredictedFrame(*e.Game);
  // Launch types other than these two start no flight, but the bubble's behaviour still hears of
  // the launch.
  if (e.LaunchType == simulation::LaunchType::Animation) {
    auto& flight = GetOrCreateAnimation<BubbleLaunchAnimation>();
    flight.Initialize(Object(), *Bubble, e, LauncherAim::ShotLayerMask, ShotEase);
    PlaySyncedAnimation(flight, f);
  } else if (e.LaunchType == simulation::LaunchType::Ballistic) {
    auto& flight = GetOrCreateAnimation<BoosterSplineAnimation>();
    flight.Initialize(e, Object(), *Bubble);
    PlaySyncedAnimation(flight, f);
  }
  if (Bubble->Bubble) Bubble->Bubble->OnLaunched();
}

void BubbleView::AnimateRipple(const simulation::EventBubbleRipple& e) {
  auto& ripple = GetOrCreateAnimation<BubbleRippleAnimation>();
  // With the default settings a bubble 2 units from the hit waits 0.05 * 2 - 0.05 = 0.05 seconds,
  // and one within 1 unit starts at once.
  ripple.Initialize(*Bubble, RippleAnimation, ToWorld(e.Origin));
  PlaySyncedAnimation(ripple, PredictedFrame(*e.Game));
}

void BubbleView::AnimateBubbleShake(const simulation::EventRequestBubbleShake& e) {
  // An entity that has gone, or is no bubble any more, is skipped: the overlay needs its present
  // type to dress the prefab.
  if (const auto* bubble = PredictedFrame(*e.Game).TryGet<simulation::Bubble>(EntityHandle))
    BubblePrefabOverlayAnimations::AnimateShake(*Bubble, *bubble, EntityHandle);
}

void BubbleView::AnimationBubblePunch(const simulation::EventGunnerBubbleCreated& e) {
  if (const auto* bubble = PredictedFrame(*e.Game).TryGet<simulation::Bubble>(EntityHandle))
    BubblePrefabOverlayAnimations::AnimatePunch(*Bubble, *bubble, EntityHandle);
}

void BubbleView::AnimationBubbleSpin(const simulation::EventGunnerBubbleCreated& e) {
  AnimationBubbleSpin(PredictedFrame(*e.Game), ToFloat(e.RotationRevolutions),
                      ToFloat(e.RotationDuration));
}

void BubbleView::AnimationBubbleSpin(const simulation::Frame& f, float revolutionsOverride,
                                     float durationOverride) {
  if (const auto* bubble = f.TryGet<simulation::Bubble>(EntityHandle))
    BubblePrefabOverlayAnimations::AnimateSpin(*Bubble, *bubble, EntityHandle, revolutionsOverride,
                                               durationOverride);
}

void BubbleView::AnimateBubbleHit() {
  // Bubble->Bubble is the template's own behaviour, which is null for templates without one; the
  // calls below check it for the same reason.
  if (Bubble->Bubble) Bubble->Bubble->OnHit();
}

void BubbleView::OnBubbleLaunchStage(const simulation::EventBubbleLaunchStage& e) {
  if (Bubble->Bubble) Bubble->Bubble->OnLaunchStage(e.Stage);
}

void BubbleView::OnActionTriggered(lockstep::FixedVector2 position) {
  if (Bubble->Bubble) Bubble->Bubble->OnActionTriggered(position);
}

void BubbleView::OnActionExecuted() {
  if (Bubble->Bubble) Bubble->Bubble->OnActionExecuted();
}

}  // namespace client
