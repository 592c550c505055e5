/*
 * Fills the grid's object with copies of the prefab, centred on its origin, after destroying the
 * children it had.
 */
#include "client/hud/turns/hive_grid.h"

#include "client/core/util/generic_extensions.h"
#include "engine/scene/instantiate.h"

namespace client {

REGISTER_TYPE(HiveGrid)

void HiveGrid::Describe(Type<HiveGrid>& type) { type.Operation("Rebuild", &HiveGrid::Rebuild); }

void HiveGrid::Rebuild() {
  GenericExtensions::DestroyAllChildrenImmediate(Object());
  // Must be set before the loop, since GridToWorld reads it for each row.
  rowHeight = RowWidth * 0.86602545f;
  for (int y = 0; y < Height; ++y)
    for (int x = 0; x < Width - y % 2; ++x) {
      SceneObject& cell = Instantiate(Prefab, &Object());
      cell.SetPosition(GridToWorld(x, y));
      cell.SetScale(One * RowWidth);
    }
}

// With Width 3 and RowWidth 1, row 0 has its cells at -1, 0 and 1, and row 1 at -0.5 and 0.5.
Vector3 HiveGrid::GridToWorld(int x, int y) const {
  const float column = static_cast<float>(x) + 0.5f + 0.5f * static_cast<float>(y % 2);
  return {RowWidth * (column - static_cast<float>(Width) / 2), 0,
          rowHeight * (static_cast<float>(Height) / 2 - static_cast<float>(y) - 0.5f)};
}

}  // namespace client
