#pragma once

#include <string>

#include "client/names.h"
#include "engine/draw/camera.h"

namespace client {

// Those of the camera rig.
enum class CameraType { UI, Game, Transition, TopUI };
ENUM_NAMES(CameraType, UI, Game, Transition, TopUI)

// Beside a canvas: which camera draws it. The rig outlives scenes, so no template can refer to it.
class CanvasCameraSettings : public Component {
 public:
  client::CameraType CameraType = client::CameraType::UI;
  std::string SortingLayerName;  // empty: the canvas's own
  float Distance = 0;            // of the canvas from the camera

  void OnStarted() override { Setup(); }
  void Setup();
  static Camera* FindCamera(client::CameraType type);

 private:
  friend FIELDS_OF(CanvasCameraSettings, Component, CameraType, SortingLayerName, Distance)
};

}  // namespace client
