// Its children side by side around the middle, each as wide as it is scaled: when one shrinks to
// nothing, the others close the gap.
#pragma once

#include <vector>

#include "client/names.h"
#include "engine/scene/scene_object.h"

namespace client {

class BubbleTrayHorizontalGroup : public Component {
 public:
  float Spacing = 0.5f;  // half the distance of two children
  float yOffset = 0;

  void OnCreated() override;
  void AfterUpdate() override;

 private:
  std::vector<Ref<SceneObject>> children;

  friend FIELDS_OF(BubbleTrayHorizontalGroup, Component, Spacing, yOffset)
};

}  // namespace client
