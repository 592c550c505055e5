// Children on a circle that lies flat in the world, each looking outwards. Whoever adds or removes
// one calls Apply.
#pragma once

#include "client/names.h"
#include "engine/math/quaternion.h"
#include "engine/scene/type.h"

namespace client {

class RadialGroup : public Component {
 public:
  float Spacing = 0;  // from one child to the next, in radians
  float Radius = 0;
  Quaternion ChildRotationOffset;

  void Apply();
  static void Describe(Type<RadialGroup>& type);

 private:
  friend FIELDS_OF(RadialGroup, Component, Spacing, Radius, ChildRotationOffset)
};

}  // namespace client
