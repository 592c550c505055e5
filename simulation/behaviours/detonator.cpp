/*
 * The first landing, neighbouring match or hit triggers the detonator: it starts a runnable on a
 * fresh entity and then dies, so the volley does not need the bubble any more. The activation step
 * collects the targets in a shuffled list and fires at them one by one. Each projectile is an
 * entity with its own runnable, and its last step hits whatever is in the target cell by then.
 */
#include "simulation/behaviours/detonator.h"

#include <algorithm>

#include "simulation/behaviours/need.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/list_extensions.h"

namespace simulation::behaviours {

void Detonator::OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const {
  BaseBubbleBehaviour::OnAttachedTo(f, bubble, other);
  Trigger(f, bubble);
}

void Detonator::OnNeighborMatched(Frame& f, Bubble& bubble, Bubble*, int) const {
  Trigger(f, bubble);
}

bool Detonator::OnHit(Frame& f, Bubble& bubble, Bubble&, bool) const {
  Trigger(f, bubble);
  return false;
}

void Detonator::Trigger(Frame& f, Bubble& bubble) const {
  if (bubble.Triggered) return;
  // Set before anything else starts, so that further events return early and the target search,
  // which skips triggered bubbles, leaves this one out.
  bubble.Triggered = true;
  const EntityHandle detonation = f.Create();
  // The board index is copied because the steps run on after the bubble has died.
  f.Add(detonation, DetonatorRunnableState{.DetonatorBubbleBoardIndex = bubble.BoardIndex});
  Runnables::Run(f, Need<DetonatorConfig>(f, BubbleType::Detonator).MainRunnable, detonation, true);
  Die(f, bubble, true, false, {}, false);
}

}  // namespace simulation::behaviours

namespace simulation {

using behaviours::Need;

REGISTER_CLASS(DetonatorActivationStep)
REGISTER_CLASS(DetonatorProjectileStep)

FixedPoint DetonatorActivationStep::GetDuration(Frame& f, EntityHandle contextEntity) const {
  // Depends on the list that OnStarted stores. A delay of 0.1 seconds and 12 targets give 1.2
  // seconds; no targets give zero.
  return DelayBetweenProjectiles *
         f.ListOf(f.Get<DetonatorRunnableState>(contextEntity).DetonateTargetsBoardIndicesPtr)
             .Count();
}

void DetonatorActivationStep::OnStarted(Frame& f, EntityHandle contextEntity) const {
  const auto targets = GetDetonateBubbleIndices(f);
  f.Get<DetonatorRunnableState>(contextEntity).DetonateTargetsBoardIndicesPtr = targets;
}

// The caller owns the returned list, and ClearState frees it. Empty cells and triggered bubbles
// are left out. The scan runs in index order, so without the shuffle the shots would sweep the
// board in that order.
FrameListHandle<int16_t> DetonatorActivationStep::GetDetonateBubbleIndices(Frame& f) {
  FrameListHandle<int16_t> handle;
  const auto targets = f.AllocateList(handle);
  const auto& affected = Need<DetonatorConfig>(f, BubbleType::Detonator).AffectedBubbles;
  for (int index = 0; index < f.Board().Count; ++index) {
    const Bubble* bubble = f.Board().Get(f, index);
    if (bubble && !bubble->Triggered &&
        std::find(affected.begin(), affected.end(), bubble->Type) != affected.end())
      targets.Add(bubble->BoardIndex);
  }
  ListExtensions::Shuffle(targets, f);
  return handle;
}

bool DetonatorActivationStep::OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint,
                                        FixedPoint time01) const {
  auto& state = f.Get<DetonatorRunnableState>(contextEntity);
  const auto targets = f.ListOf(state.DetonateTargetsBoardIndicesPtr);
  // Serves both as the index of the target and as the number of the time division to wait for. The
  // test against Count comes first, which also covers an empty list. At most one shot leaves per
  // call, so if two divisions pass at once the second waits for the next call.
  const int next = state.NextTimeSegmentNumber;
  if (next >= targets.Count() || !GetIsPastDivisionTime(time01, targets.Count(), next))
    return false;
  FireProjectile(f, state.DetonatorBubbleBoardIndex, targets[next]);
  // Sent without an entity, since the detonator has died; its saved index gives the position.
  f.Events().BubbleAction1(EntityHandle{}, static_cast<uint16_t>(state.DetonatorBubbleBoardIndex),
                           BubbleType::Detonator, uint8_t{0},
                           f.Board().GetWorldCoord(f, state.DetonatorBubbleBoardIndex),
                           FixedPoint{}, FixedVector2{});
  // With 3 targets, the third shot brings the number to 3 and requests the island check, once for
  // the volley.
  if (++state.NextTimeSegmentNumber == targets.Count()) f.Global().CheckIslands = true;
  return false;
}

void DetonatorActivationStep::FireProjectile(Frame& f, int16_t sourceBoardIndex,
                                             int16_t targetBoardIndex) {
  const EntityHandle projectile = f.Create();
  f.Add(projectile, DetonatorProjectileState{.sourceBoardIndex = sourceBoardIndex,
                                             .targetBoardIndex = targetBoardIndex});
  Runnables::Run(f, Need<DetonatorConfig>(f, BubbleType::Detonator).ProjectileRunnable, projectile,
                 true);
}

void DetonatorActivationStep::ClearState(Frame& f, EntityHandle contextEntity) const {
  f.FreeList(f.Get<DetonatorRunnableState>(contextEntity).DetonateTargetsBoardIndicesPtr);
}

void DetonatorProjectileStep::OnEnded(Frame& f, EntityHandle contextEntity) const {
  // Looked up on arrival, because the cell may have been emptied or its bubble triggered during
  // the flight.
  Bubble* target =
      f.Board().Get(f, f.Get<DetonatorProjectileState>(contextEntity).targetBoardIndex);
  if (!target || target->Triggered) return;
  // The hit needs a hitting bubble, but none on the board is doing it, hence type None.
  Bubble nobody{.Type = BubbleType::None};
  BubbleHelper::HitSingleBubble(f, nobody, *target);
}

}  // namespace simulation
