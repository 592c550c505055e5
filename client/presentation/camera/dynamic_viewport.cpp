/*
 * Turns BaseWidth into the half height that OrthographicSize holds: on 1000 by 2000 pixels, 800 *
 * (2 * 0.5) = 800. Adjust needs the camera found in OnCreated.
 */
#include "client/presentation/camera/dynamic_viewport.h"

#include "client/presentation/camera/device_utils.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(DynamicViewport)

void DynamicViewport::OnCreated() { camera = Object().Find<Camera>(); }

void DynamicViewport::Adjust() {
  const Vector2 screen = DeviceUtils::ScreenSize();
  camera->Settings.OrthographicSize = BaseWidth * (screen.Y / screen.X * 0.5f);
}

}  // namespace client
