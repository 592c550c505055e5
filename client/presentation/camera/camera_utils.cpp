/*
 * Carries places and sizes from the game's camera to the UI camera, both taken from the rig at
 * each call.
 */
#include "client/presentation/camera/camera_utils.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"

namespace client {

Vector3 CameraUtils::GameSpacePositionToUISpace(Vector3 position) {
  const ICameraRig& rig = ServiceLocator::CameraRig();
  return GetConvertedWorldSpace(position, *rig.Game(), *rig.UI());
}

float CameraUtils::SizeOfMatch(const SceneObject& parent) {
  constexpr float unitsPerBubble = 87;
  const float unit = (parent.ToWorld(Right) - parent.ToWorld({})).Length();
  // A match unit seen as 174 under a parent scaled by 2 gives 174 / 2 / 87 = 1.
  return GameUnitInUISpace() / unit / unitsPerBubble;
}

}  // namespace client
