#pragma once

#include <vector>

#include "client/names.h"
#include "engine/scene/scene_object.h"

namespace client {

// A row of buttons around its own middle.
class KnickKnackButtonsLayoutGroup : public Component {
 public:
  void Add(SceneObject& button);
  void UpdateLayout();

 private:
  Vector2 itemSpacing;  // from one button to the next
  Vector2 positionOffset;
  std::vector<Ref<SceneObject>> buttons;

  friend FIELDS_OF(KnickKnackButtonsLayoutGroup, Component, itemSpacing, positionOffset)
};

}  // namespace client
