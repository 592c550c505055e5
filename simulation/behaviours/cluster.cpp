/*
 * Makes a bomb throw projectiles at random cells around it, after which it explodes or returns to
 * its untriggered state. The configured hook, or a hit, attachment or match as for any Bomb,
 * starts the delay that leads to TriggerAction. That sorts the cells in reach by ring and fires
 * guaranteed shots, then normal ones, from the same options, using up a cell with each shot.
 * Projectiles share the global BoardFreezeBubbleCount, which each raises on creation and lowers
 * after its explosion.
 */
#include "simulation/behaviours/cluster.h"

#include <algorithm>

#include "simulation/behaviours/need.h"
#include "simulation/rules/board.h"
#include "simulation/rules/math_utils.h"

namespace simulation::behaviours {

void ClusterBombBehaviour::ClusterHitOptions::ConsumeIndex(int depth, int boardIndex) {
  // A cell must leave both pools, or a normal shot could go where a guaranteed one went. The ring
  // may be missing from Guaranteed if none of its cells was a valid target.
  for (Pool* pool : {&All, &Guaranteed}) {
    const auto ring = pool->find(depth);
    if (ring == pool->end()) continue;
    std::erase(ring->second, boardIndex);
    // The draw picks a ring first and then a cell in it, so a ring without cells must not stay.
    if (ring->second.empty()) pool->erase(ring);
  }
}

void ClusterBombBehaviour::OnTurnStart(Frame& f, Bubble& bubble) const {
  if (Need<ClusterBombConfig>(f, bubble.Type).TriggerHook == BubbleHook::TurnStart)
    Trigger(f, bubble);
}

void ClusterBombBehaviour::OnMoveEnd(Frame& f, Bubble& bubble, int) const {
  if (Need<ClusterBombConfig>(f, bubble.Type).TriggerHook == BubbleHook::MoveEnd)
    Trigger(f, bubble);
}

void ClusterBombBehaviour::TriggerAction(Frame& f, Bubble& bubble) const {
  const auto& config = Need<ClusterBombConfig>(f, bubble.Type);
  const Pose2D pose = f.Get<Pose2D>(bubble.entity);
  ClusterHitOptions options = GetClusterHitOptions(f, config, bubble.BoardIndex);
  const int desired = GetGuaranteedHitSecondariesCount(f, bubble);
  // Guaranteed shots go first, while the occupied cells are still free to choose.
  const int actual = CreateSecondaryBombs(f, bubble, config, pose.Position, options, desired, true);
  const int normal = GetNormalHitCount(f, bubble, actual, desired);
  CreateSecondaryBombs(f, bubble, config, pose.Position, options, normal, false);
  f.Events().BubbleAction3(bubble.entity, static_cast<uint16_t>(bubble.BoardIndex), bubble.Type,
                           bubble.SubType, pose.Position, pose.Rotation, FixedVector2{});
  // Without the explosion the bomb stays on the board, and clearing the trigger lets it be set off
  // again.
  if (config.ExplodeOnHitOrMatch)
    Explode(f, bubble, bubble.BoardIndex);
  else
    ClearTrigger(f, bubble);
}

bool ClusterBombBehaviour::IsIndexValidTarget(Frame& f, const ClusterBombConfig&,
                                              ChainLink option) const {
  return f.Board().Get(f, option.BoardIndex) != nullptr;
}

int ClusterBombBehaviour::GetGuaranteedHitSecondariesCount(Frame& f, Bubble& bubble) const {
  const auto& config = Need<ClusterBombConfig>(f, bubble.Type);
  return f.RNG().NextInclusive(config.GuaranteedHitsRangeMin, config.GuaranteedHitsRangeMax);
}

// Guaranteed shots that found no cell go off as normal ones.
int ClusterBombBehaviour::GetNormalHitCount(Frame& f, Bubble& bubble, int guaranteedHitsActualCount,
                                            int guaranteedHitsDesiredCount) const {
  const auto& config = Need<ClusterBombConfig>(f, bubble.Type);
  // With 3 desired, 1 fired and a normal draw of 2, this gives 3 + 2 - 1 = 4 normal shots.
  return guaranteedHitsDesiredCount +
         f.RNG().NextInclusive(config.NormalHitsRangeMin, config.NormalHitsRangeMax) -
         guaranteedHitsActualCount;
}

ClusterBombBehaviour::ClusterHitOptions ClusterBombBehaviour::GetClusterHitOptions(
    Frame& f, const ClusterBombConfig& config, int centerBoardIndex) const {
  ClusterHitOptions options;
  // The weights are indexed by ring depth when a ring is drawn, so their number limits how far the
  // chain reaches.
  const int depth = static_cast<int>(config.WeightPerRadius.size());
  for (const ChainLink& link :
       MatchHelper::BuildChain(f, {}, centerBoardIndex, false, depth, false)) {
    if (!f.Board().IsWithinBounds(f, link.BoardIndex, true)) continue;
    // Each cell within bounds goes into All, and valid targets also into Guaranteed, which is thus
    // a part of All.
    options.All[link.Depth].push_back(link.BoardIndex);
    if (IsIndexValidTarget(f, config, link))
      options.Guaranteed[link.Depth].push_back(link.BoardIndex);
  }
  return options;
}

int ClusterBombBehaviour::CreateSecondaryBombs(Frame& f, Bubble& bubble,
                                               const ClusterBombConfig& config,
                                               FixedVector2 startPosition,
                                               ClusterHitOptions& options, int count,
                                               bool guaranteeHit) const {
  // A reference, so that the cells used up here are also gone for the caller's next round.
  Pool& pool = guaranteeHit ? options.Guaranteed : options.All;
  int fired = 0;
  // Stops early when the pool runs dry; the returned number tells the caller how many shots are
  // left to make up for.
  for (; fired < count && !pool.empty(); ++fired) {
    // The weight belongs to the ring as a whole and the cell is then drawn evenly, so a ring with
    // more cells isn't chosen more often for that.
    const auto& [depth, cells] = MathUtils::WeightedRandom(pool, f.RNG(), [&](const auto& ring) {
      return config.WeightPerRadius[static_cast<size_t>(ring.first)];
    });
    const int cell = cells[static_cast<size_t>(f.RNG().NextInt(0, static_cast<int>(cells.size())))];
    const int ring = depth;  // the entry may go with its last cell
    CreateSecondaryBubble(f, bubble, config, startPosition, cell);
    options.ConsumeIndex(ring, cell);
  }
  return fired;
}

void ClusterBombBehaviour::CreateSecondaryBubble(Frame& f, Bubble& bubble,
                                                 const ClusterBombConfig& config,
                                                 FixedVector2 startPosition,
                                                 int targetBoardIndex) const {
  // The projectile is built on its target cell at once; the animation lets it start from the bomb.
  BubbleBuilder::New()
      .SetType(config.ProjectileBubbleType)
      .SetStartingWorldPosition(f.Board().GetWorldCoord(f, targetBoardIndex))
      .OnAddComponents([&](Frame& frame, EntityHandle entity) {
        OnAddSecondaryComponents(frame, bubble, entity, config, startPosition);
      })
      .Build(f);
}

void ClusterBombBehaviour::OnAddSecondaryComponents(Frame& f, Bubble&, EntityHandle newBubbleEntity,
                                                    const ClusterBombConfig& config,
                                                    FixedVector2 startPosition) const {
  // Each projectile draws its own factor between 1 and 2, so those thrown together differ in
  // speed.
  f.Add(newBubbleEntity,
        LaunchAnimation{.Speed = config.ClustersFlightSpeed * f.RNG().NextFixed(1, 2),
                        .Position = startPosition});
}

// ---- the projectile

void ClusterBombProjectile::OnCreated(Frame& f, Bubble& bubble) const {
  LaunchThrownBubble(f, bubble);
  // Has its counterpart in TriggerAction. A projectile that went without it would leave the count
  // too high.
  ++f.Global().BoardFreezeBubbleCount;
}

void ClusterBombProjectile::TriggerAction(Frame& f, Bubble& bubble) const {
  ClearDelayedTrigger(f, bubble);
  ActOnHitTarget(f, bubble, f.Board().GetIndex(f, f.Get<Pose2D>(bubble.entity).Position, true));
  // Lowered last, so that the count still includes this projectile while its hits are dealt with.
  // The bubble may be dead by now and isn't used any more.
  --f.Global().BoardFreezeBubbleCount;
}

void ClusterBombProjectile::ActOnHitTarget(Frame& f, Bubble& bubble, int hitBoardIndex) const {
  Explode(f, bubble, hitBoardIndex);
}

}  // namespace simulation::behaviours
