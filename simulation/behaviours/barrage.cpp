/*
 * Shoots projectiles at the cells of the targets that were hit and leaves a bubble where each
 * flight ends. OnStarted of the barrage step puts its plan on the context entity: the cells, the
 * guaranteed types and the drawn duration. GetDuration and OnUpdated work from that plan until
 * ClearState releases it. Every shot gets an entity of its own that carries its cell and bubble
 * type, which the projectile step reads back when the flight is over.
 */
#include "simulation/behaviours/barrage.h"

#include "simulation/behaviours/booster.h"
#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/list_extensions.h"

namespace simulation {

REGISTER_CLASS(DadorovArarezezBarrageStep)
REGISTER_CLASS(DadorovArarezezProjectileStep)

FixedPoint DadorovArarezezBarrageStep::GetDuration(Frame& f, EntityHandle contextEntity) const {
  // The length is drawn once in OnStarted and stored, so repeated calls agree; the state must
  // already be on the entity.
  return f.Get<DadorovArarezezBarrageStepState>(contextEntity).Duration;
}

void DadorovArarezezBarrageStep::OnStarted(Frame& f, EntityHandle contextEntity) const {
  DadorovArarezezBarrageStepState state;
  state.HitTargetBoardIndicesPtr = CollectHitTargets(f);
  state.GuaranteedTypesPtr = GetGuaranteedTypes(f);
  const int count = f.ListOf(state.HitTargetBoardIndicesPtr).Count();
  // Shots left for the default type: 7 hits with 3 guaranteed entries leave 4. The field is
  // unsigned, so the guaranteed entries must not outnumber the hits.
  state.SuccessfulTargetCount =
      static_cast<uint8_t>(count - f.ListOf(state.GuaranteedTypesPtr).Count());
  // One draw stretches the whole volley. With 5 hits, limits of 0.2 and 0.4 seconds and a draw of
  // 0.5 this is 1.0 + 0.2 * 5 * 0.5 = 1.5 seconds; without hits it is 0.
  state.Duration = MinDurationPerProjectile * count +
                   (MaxDurationPerProjectile - MinDurationPerProjectile) * count * f.RNG().Next();
  f.Add(contextEntity, state);
}

FrameListHandle<uint16_t> DadorovArarezezBarrageStep::CollectHitTargets(Frame& f) {
  const auto& game = f.Get<DadorovArarezezLauncher>(f.LauncherEntity());
  const auto targets = f.ListOf(game.TargetBoardIndicesPtr);
  // Runs parallel to the targets: entry i tells whether target i was hit.
  const auto hits = f.ListOf(game.TargetsHitPtr);
  FrameListHandle<uint16_t> handle;
  const auto cells = f.AllocateList(handle);
  for (int i = 0; i < targets.Count(); ++i)
    if (hits[i]) cells.Add(targets[i]);
  const BubbleBoard& board = f.Board();
  // Orders by falling y: for a at y 3 and b at y 7 the result is 4, which puts b first.
  ListExtensions::Sort(
      cells, [&](uint16_t a, uint16_t b) { return board.GetCoord(b).y - board.GetCoord(a).y; });
  return handle;
}

FrameListHandle<BubbleType> DadorovArarezezBarrageStep::GetGuaranteedTypes(Frame& f) {
  FrameListHandle<BubbleType> handle;
  const auto types = f.AllocateList(handle);
  // An amount of 2 becomes two entries, so that taking the front entry of the shuffled list uses
  // up exactly one bubble.
  for (const auto& guaranteed : ActiveUltimate<DadorovArarezezUltimateConfig>(f).GuaranteedBubbles)
    for (int i = 0; i < guaranteed.Amount; ++i) types.Add(guaranteed.GuaranteedType);
  ListExtensions::Shuffle(types, f);
  return handle;
}

bool DadorovArarezezBarrageStep::OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint,
                                           FixedPoint time01) const {
  auto& state = f.Get<DadorovArarezezBarrageStepState>(contextEntity);
  const int count = f.ListOf(state.HitTargetBoardIndicesPtr).Count();
  const uint8_t next = state.NextTimeSegmentNumber;
  // The first test keeps the index inside the list and covers a volley without hits. At most one
  // shot leaves per call, so if the curve jumps past several divisions, later calls catch up.
  if (next >= count || !GetIsPastDivisionTime(PaceCurve.Evaluate(time01), count, next))
    return false;
  ++state.NextTimeSegmentNumber;
  FireProjectile(f, state, next);
  return false;
}

void DadorovArarezezBarrageStep::FireProjectile(Frame& f, DadorovArarezezBarrageStepState& state,
                                                uint8_t number) const {
  const EntityHandle projectile = f.Create();
  // Choosing the type also uses it up in the barrage state, so it may happen only once per shot.
  f.Add(projectile, DadorovArarezezElementStepState{
                        .TargetNumber = number,
                        .TargetBoardIndex = f.ListOf(state.HitTargetBoardIndicesPtr)[number],
                        .InjectedBubble = GetProjectileBubbleType(f, state)});
  Runnables::Run(f, ProjectileRunnable, projectile, true);
}

// Both kinds come mixed; at the end the kind that is left.
BubbleType DadorovArarezezBarrageStep::GetProjectileBubbleType(
    Frame& f, DadorovArarezezBarrageStepState& state) {
  // Drawn before the lists are looked at, so a shot takes one number from the generator even when
  // only one kind is left. Drawing on demand would shift the random results that follow.
  const FixedPoint draw = f.RNG().Next();
  const auto guaranteed = f.ListOf(state.GuaranteedTypesPtr);
  // Guaranteed entries and the default count together equal the shots still to come. Once either
  // runs out the draw no longer matters, so all guaranteed bubbles are out by the last shot.
  if (!guaranteed.IsEmpty() && (draw < 0.5_fp || state.SuccessfulTargetCount == 0)) {
    const BubbleType type = guaranteed[0];
    guaranteed.RemoveAt(0);
    return type;
  }
  --state.SuccessfulTargetCount;
  return ActiveUltimate<DadorovArarezezUltimateConfig>(f).DefaultShootingBubbleType;
}

void DadorovArarezezBarrageStep::ClearState(Frame& f, EntityHandle contextEntity) const {
  auto& state = f.Get<DadorovArarezezBarrageStepState>(contextEntity);
  // The handles are in the component, so the lists have to be freed before it is removed.
  f.FreeList(state.HitTargetBoardIndicesPtr);
  f.FreeList(state.GuaranteedTypesPtr);
  f.Remove<DadorovArarezezBarrageStepState>(contextEntity);
}

// ---- a projectile

void DadorovArarezezProjectileStep::OnEnded(Frame& f, EntityHandle contextEntity) const {
  // Copied, so that the bubble created below can't disturb the values while they are still in use.
  const DadorovArarezezElementStepState state =
      f.Get<DadorovArarezezElementStepState>(contextEntity);
  ChangeTargetBubble(f, state);
  if (state.InjectedBubble != BubbleType::DadorovArarezezBomb) return;
  // Counts on ChangeTargetBubble having filled the cell, so it must stay behind that call.
  Bubble& bomb = *f.Board().Get(f, state.TargetBoardIndex);
  GiveToActivePlayer(f, bomb.entity);
  if (ActiveUltimate<DadorovArarezezUltimateConfig>(f).AutoTriggerGrenades)
    behaviours::BubbleBehaviorManager::Get(bomb.Type).TriggerAction(f, bomb);
}

void DadorovArarezezProjectileStep::ChangeTargetBubble(
    Frame& f, const DadorovArarezezElementStepState& state) {
  // The state names a cell and not a bubble, so the shot still works if the cell has emptied
  // during the flight. Both paths pass the same callback, which gives the new bubble its extra
  // components.
  if (Bubble* bubble = f.Board().Get(f, state.TargetBoardIndex)) {
    BubbleHelper::ReplaceBubble(f, *bubble, state.InjectedBubble, 0, true, true,
                                OnNewBubbleCreated);
    return;
  }
  BubbleBuilder::New()
      .SetType(state.InjectedBubble)
      .SetStartingBoardIndex(state.TargetBoardIndex)
      .SetHighlight(true)
      .OnAddComponents(OnNewBubbleCreated)
      .Build(f);
}

void DadorovArarezezProjectileStep::OnNewBubbleCreated(Frame& f, EntityHandle entity) {
  const auto& config = ActiveUltimate<DadorovArarezezUltimateConfig>(f);
  if (!config.TransformGrenade) return;
  GiveToActivePlayer(f, entity);
  // The source type is read from the entity, so its Bubble must be set before this callback runs.
  f.Add(entity, AlternatingBubble{.SourceType = f.Get<Bubble>(entity).Type,
                                  .TargetType = config.TransformProjectilesInto,
                                  .ScorePerAlternatedBubble = config.ScorePerTurnedBubble,
                                  .OneShot = true});
}

void DadorovArarezezProjectileStep::ClearState(Frame& f, EntityHandle contextEntity) const {
  // OnEnded still reads this state, so it can go only after that.
  f.Remove<DadorovArarezezElementStepState>(contextEntity);
}

}  // namespace simulation
