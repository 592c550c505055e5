// A group that places its children in rows of equal cells, from the upper left.
#pragma once

#include "engine/ui/layout_group.h"

namespace engine {

class GridGroup : public LayoutGroup {
 public:
  Vector2 CellSize{100, 100};
  Vector2 Spacing;
  int Columns = 0;  // 0: as many as there is room for

  void Measure(int axis) override;

 protected:
  void Place(int axis) override;

 private:
  int columnsIn(float width) const;
  float lengthOf(int cells, int axis) const;

  friend FIELDS_OF(GridGroup, LayoutGroup, CellSize, Spacing, Columns)
};

}  // namespace engine
