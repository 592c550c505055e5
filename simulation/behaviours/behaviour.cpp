/*
 * Supplies the default reactions of a bubble and the operations that the behaviours of the various
 * types share. Many hooks do nothing; those that act mostly report an event, and hits, floor
 * contacts and physics sleep lead towards death. A hit goes straight to Die, while a fallen bubble
 * first gets a DeathTrigger countdown. What has to last between calls is kept in the Bubble and in
 * components on its entity. Hooks can remove bubbles, so the loops over neighbours and radii look
 * each one up again before they use it.
 */
#include "simulation/behaviours/behaviour.h"

#include <algorithm>

#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/game_helper.h"

namespace simulation::behaviours {

using lockstep::FixedMath;

void BaseBubbleBehaviour::OnCreated(Frame&, Bubble&) const {}
void BaseBubbleBehaviour::OnInjected(Frame&, Bubble&) const {}
void BaseBubbleBehaviour::OnSelected(Frame&) const {}
void BaseBubbleBehaviour::OnDeselected(Frame&) const {}
void BaseBubbleBehaviour::OnUpdate(Frame&, Bubble&) const {}
void BaseBubbleBehaviour::OnMatched(Frame&, Bubble&, Bubble&, int, int, int) const {}
void BaseBubbleBehaviour::OnNeighborMatched(Frame&, Bubble&, Bubble*, int) const {}
void BaseBubbleBehaviour::OnCollected(Frame&, Bubble&, Bubble&) const {}
void BaseBubbleBehaviour::OnTurnStart(Frame&, Bubble&) const {}
// The highlight lasts until the end of the turn; an override that leaves this out keeps it lit.
void BaseBubbleBehaviour::OnTurnEnd(Frame&, Bubble& bubble) const { bubble.highlight = false; }
void BaseBubbleBehaviour::OnMoveStart(Frame&, Bubble&, int) const {}
void BaseBubbleBehaviour::OnMoveEnd(Frame&, Bubble&, int) const {}
void BaseBubbleBehaviour::TriggerAction(Frame&, Bubble&) const {}
void BaseBubbleBehaviour::OnTimedComponentTriggered(Frame&, EntityHandle,
                                                    TimedComponentType) const {}
bool BaseBubbleBehaviour::IsActingAsAnchor(Frame&, EntityHandle) const { return false; }
void BaseBubbleBehaviour::PerformDeathActions(Frame&, Bubble&, bool) const {}
void BaseBubbleBehaviour::OnDetached(Frame&, Bubble&) const {}
void BaseBubbleBehaviour::OnDetachedBubbleAddComponent(Frame&, EntityHandle, Bubble&) const {}
void BaseBubbleBehaviour::OnCollision2D(Frame&, const CollisionContact2D&, DynamicBubble*) const {}
void BaseBubbleBehaviour::OnCollisionExit2D(Frame&, const ContactExit2D&, DynamicBubble*) const {}
void BaseBubbleBehaviour::OnTriggerEnter2D(Frame&, const TriggerContact2D&, DynamicBubble*) const {}
// A body that comes to rest without touching a bottom wall gets the same countdown as one that
// lands on the floor.
void BaseBubbleBehaviour::OnPhysicsSleep(Frame& f, EntityHandle entity) const {
  SetDeathTrigger(f, entity);
}

// Reports the type of the bubble that was already there, not of the one that landed.
void BaseBubbleBehaviour::OnAttachedTo(Frame& f, Bubble& bubble, Bubble&) const {
  f.Events().BubbleAttached(bubble.Type);
}

// One hit kills by default, with death actions and as a plain death, not a detachment. The group
// flag is handed on so that Die can leave out its search for islands.
bool BaseBubbleBehaviour::OnHit(Frame& f, Bubble& bubble, Bubble&, bool groupHit) const {
  Die(f, bubble, true, false, {}, groupHit);
  return true;
}

void BaseBubbleBehaviour::OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle,
                                     LaunchType launchType, int, FixedVector2 originPosition,
                                     FixedVector2 destination, FixedPoint) const {
  // A negative board index wraps in the cast: -1 is reported as 65535.
  f.Events().BubbleLaunched(bubble.entity, angle, static_cast<uint16_t>(bubble.BoardIndex),
                            destination, launchType, originPosition);
  // The controls are only ever switched off here; a type that returns false leaves them as they
  // were.
  if (HideControllerOnLaunch()) f.Global().PlayerSelectionState.IsLauncherControllerEnabled = false;
}

void BaseBubbleBehaviour::OnCollisionEnter2D(Frame& f, const CollisionContact2D& info,
                                             DynamicBubble*, Bubble& bubble) const {
  f.Events().BubbleCollided(bubble.Type);
  // An override that skips this loses the countdown that starts on the floor.
  CheckFloor(f, info);
}

// ---- death

void BaseBubbleBehaviour::Die(Frame& f, Bubble& bubble, bool performDeathActions, bool detached,
                              FixedVector2 rotation3D, bool groupDeath) const {
  if (bubble.Dead) return;
  // Runs while Dead is still false and the bubble still has its entity and cell, so an override
  // can read both.
  if (performDeathActions) PerformDeathActions(f, bubble, detached);
  bubble.Dead = true;
  const Pose2D pose = f.Get<Pose2D>(bubble.entity);
  if (detached) {
    // Only detached bubbles score here, and only with an active player and without the flag that
    // rules points out.
    if (f.HasActivePlayer() && !bubble.isWithoutScore)
      f.Signals().OnScore(f.ActivePlayerRef(), f.BasicGameConfig().Scoring.DetachBubbleScore,
                          pose.Position, 0, bubble.Type, uint8_t{0}, false);
    f.Events().BubbleExpired(pose.Position, pose.Rotation, bubble.Type, bubble.SubType, rotation3D);
  } else {
    f.Events().BubbleDied(pose.Position, pose.Rotation, bubble.Type, bubble.SubType, rotation3D);
  }
  // A negative index means that the bubble holds no cell, so its entity is destroyed directly;
  // otherwise the board has to clear the cell too. `bubble` must not be used after this.
  if (bubble.BoardIndex < 0)
    f.Destroy(bubble.entity);
  else
    f.Board().Remove(f, &bubble, true);
  // Searches the whole height for bubbles that have lost their hold. In a group death this is left
  // to whoever kills the group, so the search doesn't run anew for each member.
  if (f.BasicGameConfig().Board.ImmediatelyDetachIslands && !groupDeath)
    f.Board().DetachIslands(f, 0, f.Board().Height);
}

void BaseBubbleBehaviour::CheckFloor(Frame& f, const CollisionContact2D& info) const {
  if (!info.IsStatic()) return;
  // Static colliders without a WallConfig, and walls that aren't the bottom one, are ignored.
  const auto* wall = f.FindAsset<WallConfig>(info.StaticAsset);
  if (wall && wall->Bottom) SetDeathTrigger(f, info.Entity);
}

uint16_t BaseBubbleBehaviour::FloorDeathTimer(Frame& f) const {
  // At 60 ticks a second, 0.5 seconds give 30 ticks; a setting of 0 still gives 1.
  return std::max<uint16_t>(
      1, TimeExtensions::SecondsToTicks(
             f.BasicGameConfig().Animations.Detach.FloorCollisionLifetimeSeconds, f));
}

// The time comes from the virtual FloorDeathTimer, so a type can change it; that is why this
// overload isn't static. The flags mirror the parameters of Die, where a detached death may score
// and is reported as expired.
void BaseBubbleBehaviour::SetDeathTrigger(Frame& f, EntityHandle entity) const {
  f.Get<Bubble>(entity).Triggered = true;
  f.Add(entity,
        DeathTrigger{.Ticks = FloorDeathTimer(f), .Detached = true, .PerformDeathActions = false});
}

// For a death that counts as a plain one, without the points for detaching. The ticks are stored
// as given, with no lower limit.
void BaseBubbleBehaviour::SetDeathTrigger(Frame& f, EntityHandle entity, uint16_t ticks) {
  f.Get<Bubble>(entity).Triggered = true;
  f.Add(entity, DeathTrigger{.Ticks = ticks, .Detached = false, .PerformDeathActions = false});
}

void BaseBubbleBehaviour::DetachBubble(Frame& f, Bubble& bubble, bool isWithoutScore) const {
  // The copy comes first, so it already exists when OnDetached runs, and `bubble` is still the
  // original there.
  CreateDetachedBubble(f, bubble, isWithoutScore);
  OnDetached(f, bubble);
}

BubbleBuilder::CreationResult BaseBubbleBehaviour::CreateDetachedBubble(Frame& f, Bubble& bubble,
                                                                        bool isWithoutScore) const {
  const DetachConfig& detach = f.BasicGameConfig().Animations.Detach;
  // The angle is drawn before the force; swapping the two would give different throws from the
  // same random sequence.
  const FixedPoint degrees =
      f.RNG().NextFixed(detach.AngleRangeDegrees.X, detach.AngleRangeDegrees.Y);
  const FixedPoint force = f.RNG().NextFixed(detach.ForceRange.X, detach.ForceRange.Y);
  // The velocity is a direction times the force: 90 degrees and a force of 4 give (0, 4). A
  // ColorChanger falls as a Normal bubble but keeps its subtype.
  return BubbleBuilder::New()
      .SetType(bubble.Type == BubbleType::ColorChanger ? BubbleType::Normal : bubble.Type)
      .SetSubType(bubble.SubType)
      .SetStartingWorldPosition(f.Board().GetWorldCoord(f, bubble))
      .SetInitialVelocity(FixedVector2::FromAngle(degrees * FixedMath::DegreesToRadians) * force)
      .SetDetached()
      .SetWithoutScore(isWithoutScore)
      .OnAddComponents([&](Frame& frame, EntityHandle entity) {
        // Holds the original by reference, so it must run within Build and not be kept for later.
        OnDetachedBubbleAddComponent(frame, entity, bubble);
      })
      .Build(f);
}

// ---- neighbours

void BaseBubbleBehaviour::PreAttach(Frame& f, Bubble& bubble) {
  if (bubble.Dead) return;
  struct Neighbor {
    EntityHandle Entity;
    int Priority;
  };
  // Room for the six neighbours of a cell; the loop below relies on getting no more. Handles are
  // kept instead of pointers because the hooks may remove bubbles.
  Neighbor neighbors[6];
  int count = 0;
  for (const int index : f.Board().GetNeighbors(f, bubble.BoardIndex, false)) {
    const Bubble& neighbor = *f.Board().Get(f, index);
    neighbors[count++] = {neighbor.entity, neighbor.Priority};
  }
  // Stable, so equal priorities stay in the board's order and the outcome doesn't depend on the
  // sort: 0, 5, 5, 1 becomes 5, 5, 1, 0 with the fives in their old order.
  std::stable_sort(neighbors, neighbors + count,
                   [](auto a, auto b) { return a.Priority > b.Priority; });
  for (int i = 0; i < count; ++i) {
    // One that the last has brought down isn't a neighbour any more.
    Bubble* neighbor = f.TryGet<Bubble>(neighbors[i].Entity);
    // Covers both an entity that is gone and one that still exists but has lost its cell.
    if (!neighbor || neighbor->BoardIndex < 0) continue;
    BubbleBehaviorManager::Get(neighbor->Type).OnAttachedTo(f, *neighbor, bubble);
    // A neighbour's hook can also end the new bubble; the remaining neighbours are then not told.
    if (bubble.Dead || !f.Exists(bubble.entity)) return;
  }
}

void BaseBubbleBehaviour::AlertNeighborOfMatch(Frame& f, int boardIndex, int source) {
  if (!f.BasicGameConfig().Rules.MatchesAlertNeighbors) return;
  // Looked up once and passed on as a pointer that may be null, so overrides of OnNeighborMatched
  // must allow for an empty cell.
  Bubble* matched = f.Board().Get(f, boardIndex);
  for (const int index : f.Board().GetNeighbors(f, boardIndex, false))
    if (Bubble* neighbor = f.Board().Get(f, index))
      BubbleBehaviorManager::Get(neighbor->Type).OnNeighborMatched(f, *neighbor, matched, source);
}

void BaseBubbleBehaviour::PopOther(Frame& f, Bubble& bubble, Bubble& other) {
  // Taken before the hit, which may remove `other` from the board.
  const FixedVector2 place = f.Board().GetWorldCoord(f, other);
  BubbleHelper::HitSingleBubble(f, bubble, other);
  f.Events().BubbleAction1(bubble.entity, static_cast<uint16_t>(bubble.BoardIndex), bubble.Type,
                           bubble.SubType, FixedVector2{}, FixedPoint{}, place);
}

// ---- delayed triggers, radii

void BaseBubbleBehaviour::SetOrAddDelayedTrigger(Frame& f, Bubble& bubble, uint16_t delay,
                                                 uint16_t actionType) {
  const uint16_t ticks = std::max<uint16_t>(delay, 1);
  // A bubble has one such trigger, and a new delay replaces the old: 20 ticks left and a delay of
  // 5 give 5. As the component stays after it has run out, arming it again from TriggerAction also
  // comes this way.
  if (auto* trigger = f.TryGet<BubbleDelayedTrigger>(bubble.entity)) {
    trigger->ActionType = actionType;
    trigger->Ticks = ticks;
  } else {
    f.Add(bubble.entity,
          BubbleDelayedTrigger{.ActionType = actionType, .Ticks = ticks, .Entity = bubble.entity});
  }
}

void BaseBubbleBehaviour::LaunchThrownBubble(Frame& f, Bubble& bubble) {
  // The bubble must already have its LaunchAnimation, which gives the start and speed; its own
  // pose is the goal. The launch fills in flightTicks, which then becomes the countdown to
  // landing.
  const LaunchAnimation launch = f.Get<LaunchAnimation>(bubble.entity);
  int flightTicks = 0;
  BubbleLauncher::LaunchWithBallistics(
      f, bubble, launch.Position, f.Get<Pose2D>(bubble.entity).Position, launch.Speed, flightTicks);
  f.Add(bubble.entity,
        BubbleDelayedTrigger{
            .ActionType = 0, .Ticks = static_cast<uint16_t>(flightTicks), .Entity = bubble.entity});
}

void BaseBubbleBehaviour::OnExplosionHit(Frame& f, Bubble& attacker, Bubble& target) {
  const Pose2D& pose = f.Get<Pose2D>(attacker.entity);
  // The entity and types are the target's, but the index and pose are the attacker's, so that the
  // view knows where the blast was. The target itself isn't changed.
  f.Events().BubbleAction1(target.entity, static_cast<uint16_t>(attacker.BoardIndex), target.Type,
                           target.SubType, pose.Position, pose.Rotation, FixedVector2{});
}

void BaseBubbleBehaviour::ClearDelayedTrigger(Frame& f, Bubble& bubble) {
  f.Remove<BubbleDelayedTrigger>(bubble.entity);
}

void BaseBubbleBehaviour::ActOnBubblesInRadius(Frame& f, int boardIndex, int boardRadius,
                                               const BubbleAction& action) {
  // Radius 0 means the centre cell alone, so no chain is needed.
  if (boardRadius == 0) {
    if (Bubble* bubble = f.Board().Get(f, boardIndex)) action(*bubble);
    return;
  }
  // The limit counts the centre as a level of its own: radius 2 needs 3 levels, for depths 0, 1
  // and 2. The chain is complete before the first action, so removals don't change which cells are
  // visited, and cells emptied meanwhile are skipped.
  for (const ChainLink& link :
       MatchHelper::BuildChain(f, {}, boardIndex, true, boardRadius + 1, false))
    if (Bubble* bubble = f.Board().Get(f, link.BoardIndex)) action(*bubble);
}

std::vector<ChainLink> BaseBubbleBehaviour::GetBubblesInRadius(const Frame& f, int centerBoardIndex,
                                                               int radius, bool includeSelf) {
  // Without the centre the first ring already has depth 0, so radius 2 needs a limit of 2 instead
  // of 3.
  return MatchHelper::BuildChain(f, {}, centerBoardIndex, includeSelf,
                                 includeSelf ? radius + 1 : radius, false);
}

}  // namespace simulation::behaviours
