#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Shows where a bubble would be: for who lays out a scene.
class BubbleGizmo : public Component {
 public:
  float Radius = 0.35f;

  void Draw();
  static void Describe(Type<BubbleGizmo>& type);

 private:
  friend FIELDS_OF(BubbleGizmo, Component, Radius)
};

}  // namespace client
