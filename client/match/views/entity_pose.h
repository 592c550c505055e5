// Where things of the match are in the world of the scene. Its plane is that of the screen; what is
// above the board is nearer to the viewer.
#pragma once

#include "engine/math/quaternion.h"
#include "engine/math/vector.h"
#include "lockstep/frame/handles.h"
#include "lockstep/math/fixed_vector.h"
#include "lockstep/math/float_conversion.h"

namespace simulation {
class Frame;
}

namespace client {

struct EntityPose {
  engine::Vector3 Position;
  engine::Quaternion Rotation;
};

inline engine::Vector3 ToWorld(lockstep::FixedVector2 place) {
  return {lockstep::ToFloat(place.X), lockstep::ToFloat(place.Y), 0};
}

EntityPose PoseOf(const simulation::Frame& f, lockstep::EntityHandle entity);

}  // namespace client
