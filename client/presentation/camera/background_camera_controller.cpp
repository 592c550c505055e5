/*
 * Puts the game's camera where this object stands, with its rotation and field of view. The copy
 * is made in OnStarted alone, so later moves of the object don't carry the camera along.
 */
#include "client/presentation/camera/background_camera_controller.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BackgroundCameraController)

void BackgroundCameraController::OnStarted() {
  Camera& camera = *ServiceLocator::CameraRig().Game();
  camera.Object().SetWorldPosition(Object().WorldPosition());
  camera.Object().SetWorldRotation(Object().WorldRotation());
  camera.Settings.FieldOfView = static_cast<float>(FieldOfView);
}

}  // namespace client
