#pragma once

#include "client/names.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace client {

// Turns its object by adding to its angles.
class LocalRotationConstant : public Component {
 public:
  void Set(Vector3 newAxis, float newSpeed) {
    axis = newAxis;
    speed = newSpeed;
  }

  void Update() override;

 private:
  Vector3 axis;
  float speed = 0;  // degrees in a second

  friend FIELDS_OF(LocalRotationConstant, Component, axis, speed)
};

}  // namespace client
