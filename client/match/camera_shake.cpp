/*
 * Registers the camera's shake component with the engine's type system.
 */
#include "client/match/camera_shake.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(CameraShake)

}  // namespace client
