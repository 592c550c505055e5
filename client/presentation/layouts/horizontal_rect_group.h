// Children in a row, each with room for its scale, while those scales are animated. Its own width
// follows.
#pragma once

#include <vector>

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/scene/ui_object.h"

namespace client {

class HorizontalRectGroup : public Component {
 public:
  float Spacing = 0;

  void OnCreated() override { OnChildrenChanged(); }
  void OnChildrenChanged() override;
  void Update() override;

 private:
  std::vector<Ref<UiObject>> children;

  friend FIELDS_OF(HorizontalRectGroup, Component, Spacing)
};

}  // namespace client
