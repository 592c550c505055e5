/*
 * Gives the canvas on the same object its camera, plane distance and, if one is named, sorting
 * layer. Setup runs as the component starts, and asks the rig for the camera at that moment.
 */
#include "client/presentation/camera/canvas_camera_settings.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/layers.h"
#include "engine/scene/type.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER_TYPE(CanvasCameraSettings)

void CanvasCameraSettings::Setup() {
  auto& canvas = *Object().Find<Canvas>();
  canvas.SetCamera(FindCamera(CameraType));
  canvas.SetPlaneDistance(Distance);
  if (!SortingLayerName.empty()) canvas.SortingLayer = Layers::FindSorting(SortingLayerName);
}

Camera* CanvasCameraSettings::FindCamera(client::CameraType type) {
  const ICameraRig& rig = ServiceLocator::CameraRig();
  switch (type) {
    case client::CameraType::UI:
      return rig.UI();
    case client::CameraType::Game:
      return rig.Game();
    case client::CameraType::Transition:
      return rig.Transition();
    case client::CameraType::TopUI:
      return rig.TopUI();
  }
  // Reached only with a value outside the enum, as the cases cover all four.
  return nullptr;
}

}  // namespace client
