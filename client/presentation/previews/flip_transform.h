// Marks a part of a template that changes sides when the whole is shown mirrored: the figure of the
// player on the right looks to the left.
#pragma once

#include "client/names.h"
#include "engine/scene/scene_object.h"

namespace client {

class FlipTransform : public Component {
 public:
  // Mirrors its object along the marked axes. Twice restores it.
  void Flip() {
    const Vector3 scale = Object().Scale();
    Object().SetScale(
        {flipX ? -scale.X : scale.X, flipY ? -scale.Y : scale.Y, flipZ ? -scale.Z : scale.Z});
  }
  static void Describe(Type<FlipTransform>& type);

 private:
  bool flipX = false;
  bool flipY = false;
  bool flipZ = false;

  friend FIELDS_OF(FlipTransform, Component, flipX, flipY, flipZ)
};

}  // namespace client
