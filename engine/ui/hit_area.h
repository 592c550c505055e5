// Where an object in the world takes the pointer: a box in the object's own space.
#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {

class HitArea : public Component {
 public:
  Vector3 Center;
  Vector3 Size = One;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend FIELDS_OF(HitArea, Component, Center, Size)
};

}  // namespace engine
