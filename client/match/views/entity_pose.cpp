/*
 * Reads an entity's place, turn and height from a frame into a pose for the scene; without a
 * Pose2D the pose keeps its defaults.
 */
#include "client/match/views/entity_pose.h"

#include "simulation/schema/frame.h"

namespace client {

using namespace simulation;
using lockstep::ToFloat;

EntityPose PoseOf(const Frame& f, lockstep::EntityHandle entity) {
  EntityPose pose;
  if (const auto* flat = f.TryGet<Pose2D>(entity)) {
    pose.Position = ToWorld(flat->Position);
    if (flat->Rotation != 0)
      pose.Rotation =
          engine::Quaternion::FromAngles({0, 0, ToFloat(flat->Rotation) * engine::ToDegrees});
    // Negated, as nearer to the viewer is smaller: a height of 2 gives -2.
    if (const auto* above = f.TryGet<PoseVertical2D>(entity))
      pose.Position.Z = -ToFloat(above->Position);
  }
  return pose;
}

}  // namespace client
