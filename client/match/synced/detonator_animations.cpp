/*
 * Shows a detonator's activation at its place on the board, and its shot as a line followed by a
 * burst. SetUp turns board indices into world places once. The projectile's Set uses only these
 * and the timer, so it can pose any moment, also an earlier one.
 */
#include "client/match/synced/detonator_animations.h"

#include "client/match/views/entity_pose.h"
#include "engine/scene/type.h"
#include "simulation/rules/board.h"
#include "simulation/rules/game_helper.h"

namespace client {

REGISTER_TYPE(DetonatorActivationSyncedAnimation)
REGISTER_TYPE(DetonatorProjectileSyncedAnimation)

void DetonatorActivationSyncedAnimation::SetUp(const simulation::Frame& f,
                                               lockstep::EntityHandle contextEntity) {
  const auto& state = f.Get<simulation::DetonatorRunnableState>(contextEntity);
  Object().SetWorldPosition(ToWorld(f.Board().GetWorldCoord(f, state.DetonatorBubbleBoardIndex)));
}

void DetonatorProjectileSyncedAnimation::SetUp(const simulation::Frame& f,
                                               lockstep::EntityHandle contextEntity) {
  const auto& state = f.Get<simulation::DetonatorProjectileState>(contextEntity);
  sourceWorldCoord = ToWorld(f.Board().GetWorldCoord(f, state.sourceBoardIndex));
  targetWorldCoord = ToWorld(f.Board().GetWorldCoord(f, state.targetBoardIndex));
  vfx->Object().SetWorldPosition(targetWorldCoord);
  // Two points, since Set writes to the second; both at the source, so the beam begins without
  // length.
  lineRenderer->Points = {sourceWorldCoord, sourceWorldCoord};
}

void DetonatorProjectileSyncedAnimation::Set(const simulation::Frame&, lockstep::EntityHandle,
                                             const std::string&, const simulation::Timer& timer) {
  const float t = lockstep::ToFloat(simulation::TimerHelper::Get01(timer));
  if (t <= stayStart) {
    // With stayStart 0.5, t = 0.2 gives 0.4 of the way. A stayStart of 0 would divide by zero, so
    // the beam is then at full length at once.
    const float way = stayStart > 0 ? Clamp01(t / stayStart) : 1;
    lineRenderer->Points[1] = sourceWorldCoord + (targetWorldCoord - sourceWorldCoord) * way;
    vfx->Clear();  // the match may have gone back to here
    return;
  }
  lineRenderer->Points[1] = targetWorldCoord;
  // With stayStart 0.5, t = 0.75 shows the burst at half its duration. With stayStart 1, a t up to
  // 1 has already returned above, so nothing is divided by 0.
  vfx->ShowAt((t - stayStart) / (1 - stayStart) * vfx->Duration);
}

}  // namespace client
