/*
 * Spreads the children along an arc centred on the +X axis, in child order, each turned to face
 * away from the centre.
 */
#include "client/presentation/layouts/radial_group.h"

#include <cmath>

namespace client {

REGISTER_TYPE(RadialGroup)

void RadialGroup::Describe(Type<RadialGroup>& type) {
  type.Operation("Apply", &RadialGroup::Apply);
}

void RadialGroup::Apply() {
  const auto children = Object().Children();
  // Three children at 0.5 start at -0.5, then 0 and 0.5.
  float angle = -Spacing * static_cast<float>(static_cast<int>(children.size()) - 1) * 0.5f;
  for (SceneObject* child : children) {
    const Vector3 place{std::cos(angle) * Radius, 0, std::sin(angle) * Radius};
    child->SetPosition(place);
    child->SetWorldRotation(Quaternion::Looking(place) * ChildRotationOffset);
    angle += Spacing;
  }
}

}  // namespace client
