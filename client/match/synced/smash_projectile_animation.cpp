/*
 * Gives the arc view its bubble and its two ends. SetUp puts the catalogue's first prefab for the
 * chosen type into the container and then lets the base class set itself up; the ends are computed
 * from the entity's SmashProjectileConfig, which must therefore be on the entity.
 */
#include "client/match/synced/smash_projectile_animation.h"

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/match/views/entity_pose.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "simulation/rules/board.h"

namespace client {

REGISTER_TYPE(SmashProjectileAnimation)

void SmashProjectileAnimation::SetUp(const simulation::Frame& f,
                                     lockstep::EntityHandle contextEntity) {
  const BubbleConfig* bubble =
      ServiceLocator::BubbleSetService().BubbleSet().BubbleDef(projectileBubbleType);
  // Thrown before anything is instantiated, so the container stays as it was.
  if (!bubble)
    throw base::Error(base::ErrorKind::KeyNotFound,
                      "the catalogue has no " + base::NameOf(projectileBubbleType));
  Instantiate(bubble->Prefabs.at(0), projectileContainer).SetPosition({});
  ArcSyncedAnimationView::SetUp(f, contextEntity);
}

Vector3 SmashProjectileAnimation::GetOrigin(const simulation::Frame& f,
                                            lockstep::EntityHandle contextEntity) const {
  const auto& config = f.Get<simulation::SmashProjectileConfig>(contextEntity);
  const Vector3 launcher = ToWorld(f.LauncherPos());
  const Vector3 aim = ToWorld(f.Launcher()->BallisticTarget);
  // With positionLerp01 0.5 and startingHeight 3 it starts over the middle of the way from
  // launcher to aim, at Z = -3. The clamp keeps it between the two.
  Vector3 origin = launcher + (aim - launcher) * Clamp01(lockstep::ToFloat(config.positionLerp01));
  origin.Z = -lockstep::ToFloat(config.startingHeight);  // above the board is towards the viewer
  return origin;
}

lockstep::FixedVector2 SmashProjectileAnimation::GetTarget(
    const simulation::Frame& f, lockstep::EntityHandle contextEntity) const {
  return f.Board().GetWorldCoord(
      f, f.Get<simulation::SmashProjectileConfig>(contextEntity).targetBoardIndex);
}

}  // namespace client
