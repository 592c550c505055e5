#pragma once

#include "client/names.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace client {

// Swings its object about its parent's origin.
class Sine : public Component {
 public:
  Vector3 Position;  // how far
  Vector3 Speed;     // radians in a second

  void OnStarted() override { Update(); }
  void Update() override;

 private:
  friend FIELDS_OF(Sine, Component, Position, Speed)
};

}  // namespace client
