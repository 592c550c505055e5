#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Where the game's camera stands in a scene, and how it looks: it takes over this object's place.
class BackgroundCameraController : public Component {
 public:
  int FieldOfView = 60;

  void OnStarted() override;

 private:
  friend FIELDS_OF(BackgroundCameraController, Component, FieldOfView)
};

}  // namespace client
