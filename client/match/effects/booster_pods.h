#pragma once

namespace engine {
class SceneObject;
}
namespace simulation {
class Frame;
}

namespace client {

// Where charge flies to: the pod of the player whose turn it is. None while there is nobody, or where
// that pod isn't shown.
engine::SceneObject* ActiveBoosterFillTarget(const simulation::Frame& f);

}  // namespace client
