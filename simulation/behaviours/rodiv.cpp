/*
 * A launch gives the bubble its first push and puts a PiercerState on the launcher entity, and
 * each update pushes it on along its current velocity. Contacts with bubbles hit them and score,
 * and those that should turn it, like walls, go through OnCollision, which counts bounces and
 * reflects the velocity. When a limit is passed the bubble dies, and its death actions remove the
 * state and may set off an explosion.
 */
#include "simulation/behaviours/rodiv.h"

#include "simulation/behaviours/booster.h"
#include "simulation/behaviours/need.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/launcher.h"

namespace simulation::behaviours {

void Rodiv::OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType,
                       int delayTicks, FixedVector2 originPosition, FixedVector2 destination,
                       FixedPoint launchSpeed) const {
  BaseBubbleBehaviour::OnLaunched(f, bubble, angle, launchType, delayTicks, originPosition,
                                  destination, launchSpeed);
  // The count of pierced collectables lives on the launcher entity, not on the bubble, and has to
  // be there before the first collision reads it.
  f.Add<PiercerState>(f.LauncherEntity());
  if (auto* body = f.TryGet<PhysicalBody2D>(bubble.entity))
    body->AddForce(FixedVector2::FromAngle(angle) * Need<GizmoBubbleConfig>(f, bubble.Type).Force);
}

void Rodiv::OnUpdate(Frame& f, Bubble& bubble) const {
  // Normalizing makes the push equally strong at any velocity, and after a reflection it follows
  // the new direction.
  if (auto* body = f.TryGet<PhysicalBody2D>(bubble.entity))
    body->AddForce(FixedVector2::Normalize(body->Velocity) *
                   Need<GizmoBubbleConfig>(f, bubble.Type).Speed);
}

void Rodiv::OnCollisionEnter2D(Frame& f, const CollisionContact2D& info,
                               DynamicBubble* dynamicBubble, Bubble& bubble) const {
  const auto& config = ActiveUltimate<GizmoUltimateConfig>(f);
  if (info.IsStatic()) {
    OnCollision(f, info, *dynamicBubble, bubble, config);
    return;
  }
  // Touching a bubble breaks the run of wall contacts, so the consecutive limit catches bouncing
  // between walls alone.
  dynamicBubble->ConsecutiveStaticHits = 0;
  Bubble& target = f.Get<Bubble>(info.Other);
  const FixedVector2 place = f.Get<Pose2D>(info.Other).Position;
  f.Events().BubbleAction1(bubble.entity, static_cast<uint16_t>(target.BoardIndex),
                           BubbleType::PiercerBooster, uint8_t{0}, place, FixedPoint{}, place);
  if (BubbleHelper::IsBubbleCollectable(target.Type)) {
    auto& pierced = f.Get<PiercerState>(f.LauncherEntity()).PiercedCollectables;
    // Tested before the hit: with MaxCollectables 2 the third collectable ends the flight and is
    // itself neither hit nor scored.
    if (pierced == config.MaxCollectables) {
      Die(f, bubble, true, false, {}, false);
      return;
    }
    ++pierced;
    BubbleHelper::HitSingleBubble(f, bubble, target);
    // A collectable turns the bubble whether or not the hit destroyed it.
    OnCollision(f, info, *dynamicBubble, bubble, config);
  } else if (!BubbleHelper::HitSingleBubble(f, bubble, target)) {
    OnCollision(f, info, *dynamicBubble, bubble, config);
  }
  f.Signals().OnScore(f.ActivePlayerRef(),
                      Need<GizmoBubbleConfig>(f, BubbleType::PiercerBooster).Score, place,
                      ScoreSourceOf(bubble), bubble.Type, uint8_t{0}, false);
  // With Hits 5 the sixth bubble contact ends the flight, counting targets that survived too.
  if (++dynamicBubble->Hits > config.Hits) Die(f, bubble, true, false, {}, false);
}

void Rodiv::OnCollision(Frame& f, const CollisionContact2D& info, DynamicBubble& dynamicBubble,
                        Bubble& bubble, const GizmoUltimateConfig& ultimateConfig) const {
  ++dynamicBubble.Bounces;
  if (const auto* wall = f.FindAsset<WallConfig>(info.StaticAsset)) {
    ++dynamicBubble.ConsecutiveStaticHits;
    // A bottom wall ends the flight whatever the configuration says; a top wall does so if
    // DestroyOnCeilingHit is set.
    if ((wall->Top && ultimateConfig.DestroyOnCeilingHit) || wall->Bottom) {
      Die(f, bubble, true, false, {}, false);
      return;
    }
    f.Events().BubbleCollided(bubble.Type);
  }
  // Both limits are inclusive: with MaxBounces 4 the fourth bounce still reflects and the fifth
  // ends the flight.
  if (dynamicBubble.ConsecutiveStaticHits > ultimateConfig.MaxConsecutiveStaticHits ||
      dynamicBubble.Bounces > ultimateConfig.MaxBounces)
    Die(f, bubble, true, false, {}, false);
  else
    ReflectOnCollision(f, info);
}

void Rodiv::ReflectOnCollision(Frame& f, const CollisionContact2D& info) {
  FixedVector2& velocity = f.Get<PhysicalBody2D>(info.Entity).Velocity;
  velocity = PhysicsHelper::ReflectVectorOnAxisAlignedPlane(f, velocity, info.Normal);
}

void Rodiv::PerformDeathActions(Frame& f, Bubble& bubble, bool) const {
  // Done before the early return, so the state goes even when no explosion follows.
  f.Remove<PiercerState>(f.LauncherEntity());
  const auto& config = ActiveUltimate<GizmoUltimateConfig>(f);
  if (!config.ShouldExplodeOnEnd) return;
  const FixedVector2 place = f.Get<Pose2D>(bubble.entity).Position;
  const int center = f.Board().GetIndex(f, place, true);
  const int hits = BubbleHelper::HitBubbleGroup(
      f, bubble, GetBubblesInRadius(f, center, config.ExplosionRadius, true), OnExplosionHit);
  // The score grows with the bubbles hit: at Score 10, seven hits give 70.
  f.Signals().OnScore(f.ActivePlayerRef(), Need<GizmoBubbleConfig>(f, bubble.Type).Score * hits,
                      place, ScoreSourceOf(bubble), bubble.Type, uint8_t{0}, false);
}

}  // namespace simulation::behaviours
