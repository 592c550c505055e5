#pragma once

#include "client/names.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace client {

// Turns its object about the object's own axes. Each copy of a template starts at another angle.
class Rotate : public Component {
 public:
  Vector3 SpeedMin, SpeedMax;  // degrees in a second; chosen once, somewhere between them

  void OnStarted() override;
  void Update() override;

 private:
  Vector3 speed;

  friend FIELDS_OF(Rotate, Component, SpeedMin, SpeedMax)
};

}  // namespace client
