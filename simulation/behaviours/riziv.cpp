/*
 * Runs a bubble that punches its way around the board, and the bananas that do likewise elsewhere.
 * Launching it throws the shot bubble away and starts a sequence on the launcher, whose punching
 * step creates a new bubble, hangs the tuning on it and sets it going. From then on the physics
 * callbacks drive it: a contact steers it back towards other bubbles, and the end of a contact
 * makes it heavier, scores and counts towards its death. The step watches for that death, or
 * causes it when time runs out. The bananas get a sequence and a context entity each, so their
 * punches run side by side.
 */
#include "simulation/behaviours/riziv.h"

#include <algorithm>

#include "simulation/behaviours/booster.h"
#include "simulation/behaviours/need.h"
#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/input_handling.h"
#include "simulation/rules/list_extensions.h"
#include "simulation/rules/math_utils.h"

namespace simulation::behaviours {

// Its sequence runs on the launcher; the bubble that was shot isn't needed.
void Riziv::OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType,
                       int delayTicks, FixedVector2 originPosition, FixedVector2 destination,
                       FixedPoint launchSpeed) const {
  BaseBubbleBehaviour::OnLaunched(f, bubble, angle, launchType, delayTicks, originPosition,
                                  destination, launchSpeed);
  const EntityHandle launcher = f.LauncherEntity();
  // Has to be on the launcher before the sequence starts with it as context. ClearState of the
  // punching step takes it off again.
  f.Add(launcher, BallisticBoosterState{.launchSpeed = 0,
                                        .destination = f.Launcher()->BallisticTarget,
                                        .origin = f.LauncherPos()});
  Runnables::Run(f, ActiveUltimate<SmashUltimateConfig>(f).UltimateRunnable, launcher, false);
  // Destroyed directly, not through Die, so no death actions run for the bubble that was shot.
  f.Destroy(bubble.entity);
  InputHelper::UnloadBubble(f, BubbleClearReason::Launch);
}

bool Riziv::IsValidTarget(const Frame& f, int boardIndex) const {
  return !f.Board().Get(f, boardIndex);
}

// Wakes the body and its collider and pushes the bubble off in a random direction. It reads
// PunchingBubbleConfig from the entity, so that has to be added before this call.
void Riziv::TriggerAction(Frame& f, Bubble& bubble) const {
  static constexpr FixedPoint FullTurn = FixedPoint::FromRaw(411774);
  auto& body = f.Get<PhysicalBody2D>(bubble.entity);
  body.IsInactive = false;
  f.Get<BodyCollider2D>(bubble.entity).IsDisabled = false;
  const auto& config = f.Get<PunchingBubbleConfig>(bubble.entity);
  body.AddLinearImpulse(FixedVector2::FromAngle(f.RNG().NextFixed(0, FullTurn)) * config.Force);
  RandomRot3d(f, f.Get<DynamicBubble>(bubble.entity), config);
  f.Events().BubbleLaunchStage(bubble.entity, uint16_t{0});
}

// The two axes are drawn one after the other and independently: an extent of 2 gives each a value
// between -2 and 2.
void Riziv::RandomRot3d(Frame& f, DynamicBubble& dynamicBubble,
                        const PunchingBubbleConfig& config) {
  const FixedPoint extent = config.Rotation3DExtents;
  const FixedPoint x = f.RNG().NextFixed(-extent, extent);
  dynamicBubble.Rotation3D = {x, f.RNG().NextFixed(-extent, extent)};
}

void Riziv::OnCollisionEnter2D(Frame& f, const CollisionContact2D& info,
                               DynamicBubble* dynamicBubble, Bubble& bubble) const {
  f.Events().BubbleCollided(bubble.Type);
  auto& body = f.Get<PhysicalBody2D>(bubble.entity);
  const auto& config = f.Get<PunchingBubbleConfig>(bubble.entity);
  FixedVector2 direction;
  // Without a bubble to aim at no force is added, and the bounce is left to the physics.
  if (TryGetNextBubbleDirection(f, bubble, body, config, direction))
    body.AddForce(direction * config.BounceForce);
  if (info.IsStatic()) HandleWallHit(f, *dynamicBubble, bubble);
}

// Towards one of the bubbles that lie about where it came from.
bool Riziv::TryGetNextBubbleDirection(Frame& f, const Bubble& bubble, const PhysicalBody2D& body,
                                      const PunchingBubbleConfig& config,
                                      FixedVector2& newDirection) {
  // The priorities are read from the step in the sequence, as the config on the bubble doesn't
  // carry them.
  const auto& priorities = RunnableExtensions::GetStep<SmashPunchingStep>(
                               ActiveUltimate<SmashUltimateConfig>(f).UltimateRunnable, f)
                               .BubblesToPriorities;
  const BubbleBoard& board = f.Board();
  const FixedVector2 origin = f.Get<Pose2D>(bubble.entity).Position;
  std::vector<const Bubble*> candidates;
  std::vector<BubbleWeightConfig> weighted;
  for (const EntityHandle entity : board.Bubbles(f)) {
    const Bubble* other = f.TryGet<Bubble>(entity);
    if (!other) continue;
    const FixedVector2 way = FixedVector2::Normalize(board.GetWorldCoord(f, *other) - origin);
    // The velocity is turned round, so the angle is measured from the way back. With a limit of
    // 60, a bubble moving straight up keeps candidates right below it (0 degrees) and skips those
    // level with it (90 degrees).
    if (FixedVector2::Angle(way, -body.Velocity) > config.MinMaxBubbleDetectionAngle) continue;
    candidates.push_back(other);
    const auto priority =
        std::find_if(priorities.begin(), priorities.end(),
                     [&](const auto& entry) { return entry.BubbleType == other->Type; });
    // The entry goes in once per candidate, so numbers count as well as weights. Three bubbles of
    // a type with weight 2 against one of a type with weight 1 make 6 to 1.
    if (priority != priorities.end()) weighted.push_back(*priority);
  }
  // The caller's direction is left untouched in this case.
  if (candidates.empty()) return false;
  const Bubble* chosen = candidates.front();
  // No candidate is on the priority list, so all of them have the same chance.
  if (weighted.empty()) {
    chosen =
        candidates[static_cast<size_t>(f.RNG().NextInt(0, static_cast<int>(candidates.size())))];
  } else {
    // The draw settles the type alone; among candidates of that type the first in board order is
    // taken, not the nearest.
    const BubbleType type = MathUtils::WeightedRandom(f.RNG(), weighted)->BubbleType;
    const auto found =
        std::find_if(candidates.begin(), candidates.end(),
                     [&](const Bubble* candidate) { return candidate->Type == type; });
    if (found != candidates.end()) chosen = *found;
  }
  newDirection =
      FixedVector2::Normalize(board.GetSnappedWorldCoord(f, chosen->BoardIndex) - origin);
  return true;
}

void Riziv::HandleWallHit(Frame& f, DynamicBubble& dynamicBubble, Bubble& bubble) const {
  const int32_t now = f.Global().Ticks;
  // Contacts soon after a counted one are ignored, so rubbing along a wall isn't counted tick by
  // tick. With a debounce of 5 and the last hit at tick 100, ticks up to 105 are skipped and 106
  // counts.
  if (now <= dynamicBubble.LastStaticHitTicks +
                 f.BasicGameConfig().Physics.ConsecutiveStaticCollisionDebounceTicks)
    return;
  dynamicBubble.LastStaticHitTicks = now;
  ++dynamicBubble.ConsecutiveStaticHits;
  const auto& config = ActiveUltimate<SmashUltimateConfig>(f);
  const int limit = bubble.Type == BubbleType::BouncingBooster
                        ? config.MaxConsecutiveStaticHits
                        : config.ProjectileMaxConsecutiveStaticHits;
  // Reaching the limit is enough here: with a limit of 3, the third counted wall hit kills. Hits
  // on bubbles are more lenient and must exceed theirs.
  if (dynamicBubble.ConsecutiveStaticHits < limit)
    f.Events().BubbleCollided(bubble.Type);
  else
    Die(f, bubble, true, false, {}, false);
}

void Riziv::OnCollisionExit2D(Frame& f, const ContactExit2D& info,
                              DynamicBubble* dynamicBubble) const {
  Bubble& bubble = f.Get<Bubble>(info.Entity);
  const auto& config = f.Get<PunchingBubbleConfig>(info.Entity);
  // Walls and bubbles alike add mass, so the same bounce force speeds the bubble up less and less.
  // From mass 1 with a gain of 0.5, two contacts make it 2.
  f.Get<PhysicalBody2D>(info.Entity).Mass += config.MassGainPerHit;
  if (!info.IsStatic()) {
    HandleBubbleHit(f, *dynamicBubble, bubble, config, info);
    return;
  }
  const auto* wall = f.FindAsset<WallConfig>(info.StaticAsset);
  // The bottom wall ends the punching at once, whatever the counts are.
  if (wall && wall->Bottom) Die(f, bubble, true, false, {}, false);
  RandomRot3d(f, *dynamicBubble, config);
}

void Riziv::HandleBubbleHit(Frame& f, DynamicBubble& dynamicBubble, Bubble& bubble,
                            const PunchingBubbleConfig& config, const ContactExit2D& info) const {
  ++dynamicBubble.Hits;
  const auto& ultimateConfig = ActiveUltimate<SmashUltimateConfig>(f);
  const FixedPoint limit = bubble.Type == BubbleType::BouncingBooster
                               ? ultimateConfig.MaxBounces
                               : ultimateConfig.ProjectileMaxBounces;
  // With a limit of 5, the fifth hit still bounces on and the sixth kills.
  if (FixedPoint(dynamicBubble.Hits) > limit)
    Die(f, bubble, true, false, {}, false);
  else
    RandomRot3d(f, dynamicBubble, config);
  // Taken before the other bubble is hit, so the event and the score both use the place where it
  // stood.
  const FixedVector2 place = f.Get<Pose2D>(info.Other).Position;
  f.Events().BubbleAction1(bubble.entity, static_cast<uint16_t>(bubble.BoardIndex),
                           BubbleType::BouncingBooster, uint8_t{0}, place, FixedPoint{}, place);
  BubbleHelper::HitSingleBubble(f, bubble, f.Get<Bubble>(info.Other));
  // The score comes from the booster's config for bananas too, while the signal names the bubble's
  // real type.
  f.Signals().OnScore(f.ActivePlayerRef(),
                      Need<SmashBubbleConfig>(f, BubbleType::BouncingBooster).Score, place,
                      ScoreSourceOf(bubble), bubble.Type, uint8_t{0}, false);
}

// Replaces the caller's rotation with the bubble's own, or zero if it isn't dynamic, and passes
// detached on as false.
void Riziv::Die(Frame& f, Bubble& bubble, bool performDeathActions, bool, FixedVector2,
                bool groupDeath) const {
  const auto* dynamicBubble = f.TryGet<DynamicBubble>(bubble.entity);
  BaseBubbleBehaviour::Die(f, bubble, performDeathActions, false,
                           dynamicBubble ? dynamicBubble->Rotation3D : FixedVector2{}, groupDeath);
}

}  // namespace simulation::behaviours

namespace simulation {

using behaviours::BubbleBehaviorManager;
using lockstep::FixedMath;

REGISTER_CLASS(SmashPunchingStep)
REGISTER_CLASS(SmashProjectileStep)
REGISTER_CLASS(SmashProjectileWaitStep)

// ---- punching. Several of these run at once, so the bubble of each is kept on its own context
// entity.

void SmashPunchingStep::OnStarted(Frame& f, EntityHandle contextEntity) const {
  // A config on the context entity marks a banana, which starts at its target cell; otherwise the
  // context is the launcher and the aimed spot is used.
  const auto* banana = f.TryGet<SmashProjectileConfig>(contextEntity);
  const FixedVector2 place =
      banana ? f.Board().GetWorldCoord(f, banana->targetBoardIndex) : f.Launcher()->BallisticTarget;
  const auto created =
      BubbleBuilder::New().SetType(InjectedType).SetStartingWorldPosition(place).Build(f);
  // The trigger serves merely as a place to remember the bubble: OnUpdated and OnEnded find it
  // through here.
  f.Set(contextEntity, DelayedTrigger{.Entity = created.Entity});
  // The collision callbacks see the bubble but not the step, so the step's tuning is copied onto
  // it, and before TriggerAction, which already reads it.
  f.Add(created.Entity,
        PunchingBubbleConfig{.BounceForce = BounceForce,
                             .Force = Force,
                             .MassGainPerHit = MassGainPerHit,
                             .MinMaxBubbleDetectionAngle = MinMaxBubbleDetectionAngle,
                             .Rotation3DExtents = Rotation3DExtents});
  BubbleBehaviorManager::Get(InjectedType).TriggerAction(f, *created.Bubble);
}

bool SmashPunchingStep::OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint,
                                  FixedPoint) const {
  // True as soon as the bubble is gone, which lets the step finish before its timeout.
  return !f.Exists(f.Get<DelayedTrigger>(contextEntity).Entity);
}

void SmashPunchingStep::OnEnded(Frame& f, EntityHandle contextEntity) const {
  // After a timeout the bubble is still there and dies with its death actions. If it died earlier,
  // nothing is found and nothing happens twice.
  if (Bubble* bubble = f.TryGet<Bubble>(f.Get<DelayedTrigger>(contextEntity).Entity))
    BubbleBehaviorManager::Get(bubble->Type).Die(f, *bubble, true, false, {}, false);
}

// OnEnded still needs the trigger, so this has to run after it.
void SmashPunchingStep::ClearState(Frame& f, EntityHandle contextEntity) const {
  f.Remove<DelayedTrigger>(contextEntity);
  f.Remove<BallisticBoosterState>(contextEntity);
}

// ---- the bananas

void SmashProjectileStep::Execute(Frame& f, EntityHandle) const {
  for (const uint16_t target : GetBananasTargetIndices(f)) {
    const EntityHandle banana = f.Create();
    // With a timing of 0.5, a variation of 0.2 and an animation of 2 seconds, the share lies
    // between 0.3 and 0.7 and the delay between 0.6 and 1.4 seconds.
    const FixedPoint fire = ProjectileFireTiming + f.RNG().NextFixed(-ProjectileFireTimingVariation,
                                                                     ProjectileFireTimingVariation);
    // A tick at least: the variation may be larger than the timing.
    const FixedPoint delay = FixedMath::Max(f.DeltaTime(), fire * SmashAnimationDuration);
    // The share is worked out again from the final delay, so it stays in step when the delay was
    // raised to a tick. The config must be in place before the sequence runs, as the wait step
    // reads its duration from it.
    f.Add(banana, SmashProjectileConfig{.targetBoardIndex = target,
                                        .launchDelay = delay,
                                        .positionLerp01 = delay / SmashAnimationDuration,
                                        .startingHeight = ProjectileHeightDrop});
    Runnables::Run(f, SmashProjectileRunnable, banana, true);
  }
}

std::vector<uint16_t> SmashProjectileStep::GetBananasTargetIndices(Frame& f) const {
  auto handle = f.Board().GetAllValidTargetsOnBoard(
      f,
      [](Frame& frame, BubbleBoard& board, const GameConfigData&, int index) {
        return board.IsWithinBounds(frame, index, true) && !board.Get(frame, index);
      },
      {}, DefaultWeight);
  const auto valid = f.ListOf(handle);
  // Shuffled first and then taken in order, so the choice is random though the loop below simply
  // walks the list.
  ListExtensions::Shuffle(valid, f);
  const size_t count = ActiveUltimate<SmashUltimateConfig>(f).ProjectilesCount;
  std::vector<uint16_t> chosen;
  for (const WeightedBoardIndex& cell : valid) {
    // Stops at the wanted number, but fewer come back when too many cells are too close to others.
    if (chosen.size() == count) break;
    if (!IsTargetTooCloseToPreviousTargets(f, cell.index, chosen))
      chosen.push_back(static_cast<uint16_t>(cell.index));
  }
  // The loop reads from this list, so it is freed after it; the result holds its own copies of the
  // indices.
  f.FreeList(handle);
  return chosen;
}

bool SmashProjectileStep::IsTargetTooCloseToPreviousTargets(
    const Frame& f, int cell, const std::vector<uint16_t>& chosen) const {
  const FixedVector2 place = f.Board().GetWorldCoord(f, cell);
  const auto isNear = [&](FixedVector2 other) {
    return FixedVector2::Distance(other, place) <= MinTargetDistanceFromOthers;
  };
  // Looks back at the latest choices only. With five chosen and a setting of 2, the fourth and
  // fifth are compared; a negative setting counts as 0.
  const size_t compared =
      std::min(chosen.size(), static_cast<size_t>(std::max(CheckDistanceAgainstTargets, 0)));
  // The first banana always keeps away from the aimed spot, later ones only if the setting is
  // above 0. A distance equal to the minimum is still too close.
  if ((chosen.empty() || compared > 0) && isNear(f.Launcher()->BallisticTarget)) return true;
  return std::any_of(chosen.end() - static_cast<std::ptrdiff_t>(compared), chosen.end(),
                     [&](uint16_t other) { return isNear(f.Board().GetWorldCoord(f, other)); });
}

// Each banana waits for the delay that was drawn for it in Execute, so they don't all land
// together.
FixedPoint SmashProjectileWaitStep::GetDuration(Frame& f, EntityHandle contextEntity) const {
  return f.Get<SmashProjectileConfig>(contextEntity).launchDelay;
}

}  // namespace simulation
