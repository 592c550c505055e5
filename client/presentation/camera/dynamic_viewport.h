#pragma once

#include "client/names.h"
#include "engine/draw/camera.h"

namespace client {

// Beside an orthographic camera: it shows the same width of the world on every screen.
class DynamicViewport : public Component {
 public:
  float BaseWidth = 800;  // in units of the world

  void OnCreated() override;
  void OnStarted() override { Adjust(); }
  void Adjust();

 private:
  Ref<Camera> camera;

  friend FIELDS_OF(DynamicViewport, Component, BaseWidth)
};

}  // namespace client
