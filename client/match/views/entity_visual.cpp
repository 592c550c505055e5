/*
 * Moves objects of the scene to where the match has them: poses are handed in for entities, while
 * the launcher's view fetches its own position after the update.
 */
#include "client/match/views/entity_visual.h"

#include "client/match/match_frames.h"
#include "client/match/views/entity_pose.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(EntityVisual)
REGISTER_TYPE(LauncherEntityVisual)

void EntityVisual::ApplyTransform(const EntityPose& pose) {
  Object().SetWorldPosition(pose.Position);
  Object().SetWorldRotation(pose.Rotation);
}

void LauncherEntityVisual::AfterUpdate() {
  const simulation::Frame* f = PredictedFrame();
  // Empty without a frame, so the test below also guards the use of f.
  EntityHandle = f ? f->LauncherEntity() : lockstep::EntityHandle{};
  if (EntityHandle) Object().SetWorldPosition(ToWorld(f->LauncherPos()));
}

}  // namespace client
