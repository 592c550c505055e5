// Lays copies of a template out like a honeycomb: odd rows have one cell less and stand half a cell
// to the side. For people who build scenes; the match itself doesn't call it.
#pragma once

#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace client {

class HiveGrid : public Component {
 public:
  Asset<SceneObject> Prefab;
  int Width = 0;  // cells of an even row
  int Height = 0;
  float RowWidth = 1;  // from one cell to the next, and the scale of each

  void Rebuild();
  // In the space of the grid, which lies flat around its origin. Good once it has been built.
  Vector3 GridToWorld(int x, int y) const;
  static void Describe(Type<HiveGrid>& type);

 private:
  float rowHeight = 0;

  friend FIELDS_OF(HiveGrid, Component, Prefab, Width, Height, RowWidth)
};

}  // namespace client
