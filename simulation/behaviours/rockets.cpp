/*
 * Launchers wait on the board until an attachment, a neighbouring match or a hit reaches Trigger,
 * which announces it and queues a delayed trigger. TriggerAction then takes the launcher off the
 * board and builds one or two projectiles in its place, aimed by the launcher's pose. A projectile
 * is counted in the global DynamicBubbleCount from its creation to its death. Its contacts with
 * bubbles are recorded in the collision callback and judged in OnUpdate, while walls can end it at
 * once.
 */
#include "simulation/behaviours/rockets.h"

#include "simulation/behaviours/need.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/game_helper.h"

namespace simulation::behaviours {

namespace {

// Configured angles and speeds are in degrees and pose rotations in radians, so each is multiplied
// by this before it meets a pose.
constexpr FixedPoint RadiansPerDegree = FixedPoint::FromRaw(1143);

}  // namespace

// ---- the launcher

void RocketLauncher::OnCreated(Frame& f, Bubble& bubble) const {
  // A bubble that is already detached gets no turning state, so OnUpdate's RotatingRocket lookup
  // must not be reached for it.
  if (f.Has<DetachedBubble>(bubble.entity)) return;
  f.Add<UpdatableBubble>(bubble.entity);
  // The rotation at creation is the base from which OnUpdate computes each pose, so no rounding
  // error builds up from tick to tick.
  f.Add(bubble.entity, RotatingRocket{f.Get<Pose2D>(bubble.entity).Rotation});
}

void RocketLauncher::OnInjected(Frame& f, Bubble& bubble) const {
  const BubbleBoard& board = f.Board();
  const auto& angles = GetValidAngles(Need<RocketLauncherConfig>(f, bubble.Type),
                                      board.GetCoord(bubble.BoardIndex).x, board.Width);
  // The draw is made even when there is no pose to turn, so the random sequence advances either
  // way.
  const int32_t angle =
      angles.at(static_cast<size_t>(f.RNG().NextInt(0, static_cast<int>(angles.size()))));
  if (auto* pose = f.TryGet<Pose2D>(bubble.entity)) pose->Rotation = RadiansPerDegree * angle;
}

const std::vector<int32_t>& RocketLauncher::GetValidAngles(const RocketLauncherConfig& config,
                                                           int xPosition, int boardWidth) {
  // The first entry that reaches the column wins, and left entries come before right ones. With
  // left entries for distances 1 and 3, column 2 skips the first and takes the second, so a wide
  // entry placed first would hide the narrower ones.
  for (const EdgeRotationConfig& edge : config.LeftRotationConfigs)
    if (edge.MaxDistanceFromEdge >= xPosition) return edge.ValidAngles;
  for (const EdgeRotationConfig& edge : config.RightRotationConfigs)
    if (edge.MaxDistanceFromEdge >= boardWidth - xPosition) return edge.ValidAngles;
  return config.DefaultValidAngles;
}

// A function of the match's clock alone, so that all launchers of a kind turn alike.
void RocketLauncher::OnUpdate(Frame& f, Bubble& bubble) const {
  const FixedPoint speed = Need<RocketLauncherConfig>(f, bubble.Type).RotationSpeed;
  // Without a speed the pose is left alone, and an angle set by OnInjected stays.
  if (speed == 0) return;
  // At speed 2 and tick 45 the launcher stands 90 degrees past its offset.
  f.Get<Pose2D>(bubble.entity).Rotation =
      f.Get<RotatingRocket>(bubble.entity).RotationOffset +
      speed * RadiansPerDegree * f.Global().GameAnimationPhaseTicks;
}

void RocketLauncher::OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const {
  BaseBubbleBehaviour::OnAttachedTo(f, bubble, other);
  Trigger(f, bubble);
}

void RocketLauncher::OnNeighborMatched(Frame& f, Bubble& bubble, Bubble*, int) const {
  Trigger(f, bubble);
}

bool RocketLauncher::OnHit(Frame& f, Bubble& bubble, Bubble&, bool) const {
  Trigger(f, bubble);
  // The hit itself doesn't destroy the launcher; it stays on its cell until TriggerAction removes
  // it.
  return false;
}

bool RocketLauncher::IsActingAsAnchor(Frame& f, EntityHandle entity) const {
  // Once triggered it counts as an anchor for the rest of its time on the board, which covers the
  // delay before it fires.
  return f.Get<Bubble>(entity).Triggered;
}

BubbleBuilder::CreationResult RocketLauncher::CreateDetachedBubble(Frame& f, Bubble& bubble,
                                                                   bool isWithoutScore) const {
  const auto copy = BaseBubbleBehaviour::CreateDetachedBubble(f, bubble, isWithoutScore);
  // The falling copy takes over the whole pose, so it keeps the direction in which the launcher
  // pointed.
  f.Set(copy.Entity, f.Get<Pose2D>(bubble.entity));
  return copy;
}

void RocketLauncher::Trigger(Frame& f, Bubble& bubble) {
  // Several events can reach a launcher during its delay; the flag lets the first one through, so
  // there is one announcement and one delayed trigger.
  if (bubble.Triggered) return;
  bubble.Triggered = true;
  const auto& config = Need<RocketLauncherConfig>(f, bubble.Type);
  f.Events().BubbleAction1(
      bubble.entity, static_cast<uint16_t>(bubble.BoardIndex), bubble.Type, bubble.SubType,
      f.Board().GetWorldCoord(f, bubble),
      f.Get<Pose2D>(bubble.entity).Rotation + RadiansPerDegree * config.RotationDegrees,
      FixedVector2{});
  f.Add(bubble.entity, BubbleDelayedTrigger{
                           .ActionType = 0, .Ticks = config.TriggerDelay, .Entity = bubble.entity});
}

void RocketLauncher::TriggerAction(Frame& f, Bubble& bubble) const {
  const auto& config = Need<RocketLauncherConfig>(f, bubble.Type);
  // Cell and rotation are copied out before Remove, because the bubble and its pose must not be
  // read after it.
  const int index = bubble.BoardIndex;
  const FixedPoint rotation = f.Get<Pose2D>(bubble.entity).Rotation;
  f.Signals().OnBubbleTriggered(bubble.Type);
  f.Events().BubbleAction2(bubble.entity, static_cast<uint16_t>(index), bubble.Type, bubble.SubType,
                           f.Board().GetWorldCoord(f, index), rotation, FixedVector2{});
  f.Board().Remove(f, &bubble, true);
  CreateProjectile(f, false, config, index, rotation);
  if (config.DoubleSided) CreateProjectile(f, true, config, index, rotation);
}

void RocketLauncher::CreateProjectile(Frame& f, bool mirror, const RocketLauncherConfig& config,
                                      int boardIndex, FixedPoint rotation) {
  // The two rockets leave in opposite directions: with RotationDegrees 30 the first is turned by
  // 120 degrees and the mirrored one by -60.
  const int degrees = config.RotationDegrees + (mirror ? -90 : 90);
  const auto rocket = BubbleBuilder::New()
                          .SetType(BubbleType::RocketProjectile)
                          .SetAngle(rotation + RadiansPerDegree * degrees)
                          .SetStartingWorldPosition(f.Board().GetWorldCoord(f, boardIndex))
                          .Build(f);
  // The qualified name means the component, since the behaviour class of the same name hides it in
  // this namespace. The launcher's configuration decides how much its rocket can hit.
  f.Get<simulation::RocketProjectile>(rocket.Entity).HitPoints = config.ProjectileHitPoints;
}

// ---- the rocket

void RocketProjectile::OnCreated(Frame& f, Bubble& bubble) const {
  const auto& config = Need<RocketProjectileBubbleConfig>(f, bubble.Type);
  if (auto* body = f.TryGet<PhysicalBody2D>(bubble.entity))
    body->AddForce(f.Get<Pose2D>(bubble.entity).Forward() * config.Force);
  // Paired with the decrement in Die; a rocket that went away without Die would leave the count
  // too high.
  ++f.Global().DynamicBubbleCount;
  // Limits the flight in time, even if the rocket meets nothing that stops it.
  SetDeathTrigger(f, bubble.entity, TimeExtensions::SecondsToTicks(config.ExplodeAfterSeconds, f));
}

void RocketProjectile::OnUpdate(Frame& f, Bubble& bubble) const {
  auto& rocket = f.Get<simulation::RocketProjectile>(bubble.entity);
  if (!rocket.HitThisFrame) return;
  // Cleared so that contacts after this update can cost a hit again.
  rocket.HitThisFrame = false;
  if (f.Get<DynamicBubble>(bubble.entity).Hits >= rocket.HitPoints)
    Die(f, bubble, true, false, {}, false);
}

void RocketProjectile::Die(Frame& f, Bubble& bubble, bool performDeathActions, bool detached,
                           FixedVector2 rotation3D, bool groupDeath) const {
  // Tested before the base call, so that a second Die on a bubble already marked Dead doesn't
  // lower the count twice.
  if (!bubble.Dead) --f.Global().DynamicBubbleCount;
  BaseBubbleBehaviour::Die(f, bubble, performDeathActions, detached, rotation3D, groupDeath);
}

void RocketProjectile::OnCollisionEnter2D(Frame& f, const CollisionContact2D& info,
                                          DynamicBubble* dynamicBubble, Bubble& bubble) const {
  const auto& config = Need<RocketProjectileBubbleConfig>(f, bubble.Type);
  if (info.IsStatic()) {
    const auto* wall = f.FindAsset<WallConfig>(info.StaticAsset);
    // With MaxBounces 2 the third static contact ends the rocket, while a top wall ends it at the
    // first.
    if (++dynamicBubble->Bounces > config.MaxBounces || (wall && wall->Top))
      Die(f, bubble, true, false, {}, false);
    return;
  }
  auto& rocket = f.Get<simulation::RocketProjectile>(bubble.entity);
  Bubble* target = f.TryGet<Bubble>(info.Other);
  if (target && target->BoardIndex >= 0) {
    // Read before the hit, which may destroy the target and its pose.
    const FixedVector2 place = f.Get<Pose2D>(info.Other).Position;
    const auto index = static_cast<uint16_t>(target->BoardIndex);
    if (BubbleHelper::HitSingleBubble(f, bubble, *target)) {
      f.Events().BubbleAction1(bubble.entity, index, BubbleType::RocketProjectile, uint8_t{0},
                               place, FixedPoint{}, place);
      f.Signals().OnScore(f.ActivePlayerRef(), config.Score, place, ScoreSourceOf(bubble),
                          bubble.Type, uint8_t{0}, false);
      f.Global().CheckIslands = true;
    } else {
      // With HitPoints 3 this sets Hits to 3, and the increment below may make it 4; either way
      // the next OnUpdate ends the rocket.
      dynamicBubble->Hits = rocket.HitPoints;  // what survives stops it
    }
  }
  // Bubbles touched between two updates are each hit and scored, but together they cost the rocket
  // one hit.
  if (rocket.HitThisFrame) return;
  rocket.HitThisFrame = true;
  ++dynamicBubble->Hits;
}

}  // namespace simulation::behaviours
