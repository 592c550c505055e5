#pragma once

#include <string>

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Beside a canvas: takes it out of its parent's order, at the end of its first frame.
class CanvasSortingSetter : public Component {
 public:
  std::string SortingLayer;
  int OrderInLayer = 0;

  void Apply();
  void OnCreated() override;

 private:
  friend FIELDS_OF(CanvasSortingSetter, Component, SortingLayer, OrderInLayer)
};

}  // namespace client
