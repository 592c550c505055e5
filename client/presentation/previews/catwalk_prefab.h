// The root of a template in assets/Catwalk/: a figure on its stage, and the camera that films it for
// the menus. Its files are what a CatwalkCollection names, and Render3DAs2D shows them.
//
// It has a place of 6 units across to itself. What is wider stands in its neighbours' pictures.
#pragma once

#include "client/names.h"
#include "engine/draw/camera.h"

namespace client {

class CatwalkPrefab : public Component {
 public:
  Ref<SceneObject> RotationSubject;  // what turns when a player drags it
  Ref<engine::Camera> Camera;

 private:
  friend FIELDS_OF(CatwalkPrefab, Component, RotationSubject, Camera)
};

}  // namespace client
