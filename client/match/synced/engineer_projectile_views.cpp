/*
 * Shows an Engineer's projectile while it is loaded, while it waits and while it flies. All three
 * views take the waiting place from IdleLocation, so one step ends where the next begins. That
 * place comes from the display's pod of the active player, so the display must exist and hold an
 * Engineer when a view is set up. Load and launch then move by the timer; the idle view stays put.
 */
#include "client/match/synced/engineer_projectile_views.h"

#include "client/core/util/generic_extensions.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/match/characters/engineer.h"
#include "client/match/views/bubble_prefab.h"
#include "client/match/views/entity_pose.h"
#include "engine/scene/type.h"
#include "simulation/rules/game_helper.h"

namespace client {

REGISTER_TYPE(EngineerProjectileLoadView)
REGISTER_TYPE(EngineerProjectileIdleView)
REGISTER_TYPE(EngineerProjectileLaunchView)

namespace {

// Goes by the player who is active in `f`, so it suits only projectiles of that player.
PlayerBoosterUI& ActivePod(const simulation::Frame& f) {
  if (!PlayerUI::Instance)
    throw base::Error(base::ErrorKind::InvalidOperation, "the match has no display");
  return PlayerUI::Instance->GetPlayerBoosterUI(f.ActivePlayerRef());
}

// It is the character in the pod that knows where its shots wait.
Vector3 IdleLocation(const simulation::Frame& f, lockstep::EntityHandle projectile) {
  // An empty pod and a pod with some other booster both give null here, and both end in the error
  // below.
  const auto* engineer = dynamic_cast<const Boosters::Engineer*>(
      ActivePod(f).BoosterBubble ? ActivePod(f).BoosterBubble->Bubble.Get() : nullptr);
  if (!engineer)
    throw base::Error(base::ErrorKind::InvalidOperation, "the active pod holds no Engineer");
  return engineer->GetProjectileIdleLocation(f, projectile);
}

// Else it would lead here from where the template was made.
void ShowTrailFromNextFrame(Component& view, const Ref<SceneObject>& trail) {
  trail->SetActive(false);
  // The Ref is captured by value and tested again, because the view may be destroyed before the
  // next frame comes.
  GenericExtensions::NextFrame(view, [trail] {
    if (trail) trail->SetActive(true);
  });
}

}  // namespace

void EngineerProjectileLoadView::SetUp(const simulation::Frame& f,
                                       lockstep::EntityHandle contextEntity) {
  // Has to come before PositionAt, which would otherwise read the spline between its old ends.
  UpdateSpline(ActivePod(f).BoosterPivot->WorldPosition(), IdleLocation(f, contextEntity));
  // Puts the object at the start of the spiral without waiting for the first Set.
  movingObject->SetWorldPosition(spiralSpline->PositionAt(0));
  ShowTrailFromNextFrame(*this, trailEffect);
}

void EngineerProjectileLoadView::Set(const simulation::Frame&, lockstep::EntityHandle,
                                     const std::string&, const simulation::Timer& timer) {
  // The progress is used as it is, without a curve: at 0.5 the object is at PositionAt(0.5).
  movingObject->SetWorldPosition(
      spiralSpline->PositionAt(lockstep::ToFloat(simulation::TimerHelper::Get01(timer))));
}

void EngineerProjectileLoadView::UpdateSpline(Vector3 originPosition, Vector3 targetPosition) {
  splineStart->SetWorldPosition(originPosition);
  splineEnd->SetWorldPosition(targetPosition);
}

void EngineerProjectileIdleView::SetUp(const simulation::Frame& f,
                                       lockstep::EntityHandle contextEntity) {
  // The only time the object is placed, since this view's Set does nothing.
  movingObject->SetWorldPosition(IdleLocation(f, contextEntity));
}

void EngineerProjectileLaunchView::SetUp(const simulation::Frame& f,
                                         lockstep::EntityHandle contextEntity) {
  // Stretches the arc, but does not yet put the moving object on it; the first Set does that. The
  // trail stays hidden meanwhile, so it does not draw that jump.
  ArcSyncedAnimationView::SetUp(f, contextEntity);
  ShowTrailFromNextFrame(*this, trailEffect);
}

Vector3 EngineerProjectileLaunchView::GetOrigin(const simulation::Frame& f,
                                                lockstep::EntityHandle contextEntity) const {
  // Where the load view ended and the idle view stood, so the flight starts without a jump.
  return IdleLocation(f, contextEntity);
}

lockstep::FixedVector2 EngineerProjectileLaunchView::GetTarget(
    const simulation::Frame& f, lockstep::EntityHandle contextEntity) const {
  // Still in the match's coordinates; the base class's SetUp turns it into a world place.
  return f.Get<simulation::EngineerProjectileState>(contextEntity).targetLocation;
}

}  // namespace client
