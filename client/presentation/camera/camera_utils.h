#pragma once

#include "client/names.h"
#include "engine/draw/camera.h"
#include "engine/scene/scene_object.h"

namespace client {

// From what one camera sees to what another one does: the result has the same place on the screen and
// the same distance from its camera.
struct CameraUtils {
  static Vector3 GetConvertedWorldSpace(Vector3 position, const Camera& initialCamera,
                                        const Camera& targetCamera) {
    return targetCamera.ViewToWorld(initialCamera.WorldToView(position));
  }
  // From the match to the interface over it.
  static Vector3 GameSpacePositionToUISpace(Vector3 position);
  // As long as a unit of the match, which is a bubble, is seen there.
  static float GameUnitInUISpace() {
    return (GameSpacePositionToUISpace(Right) - GameSpacePositionToUISpace({})).Length();
  }
  // The scale for a child of that object, if it is to fit the match everywhere: 1 on the canvas of a
  // screen that the board fills.
  static float SizeOfMatch(const SceneObject& parent);
};

}  // namespace client
