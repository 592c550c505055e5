/*
 * Measures and places children in equal cells, row by row. The column count comes from Columns or
 * from the width, so the width has to be settled before heights are measured or anything is
 * placed.
 */
#include "engine/ui/grid_group.h"

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(GridGroup)

int GridGroup::columnsIn(float width) const {
  if (Columns > 0) return Columns;
  const float step = CellSize.X + Spacing.X;
  // A little slack, so that a width made for three cells holds three.
  const float fitting = (width - PaddingAlong(0) + Spacing.X) / step + 0.001f;
  // Cells of 100 with spacing 10 in a width of 320, without padding, give 330 / 110, so 3. A step
  // of zero or less gives one column.
  return step > 0 && fitting > 1 ? static_cast<int>(std::min(fitting, 10000.0f)) : 1;
}

float GridGroup::lengthOf(int cells, int axis) const {
  const auto count = static_cast<float>(cells);
  // Three such cells take 300 + 2 * 10 = 320; no cells take just the padding.
  return PaddingAlong(axis) + count * CellSize[axis] + std::max(0.0f, count - 1) * Spacing[axis];
}

void GridGroup::Measure(int axis) {
  LayoutGroup::Measure(axis);
  const int count = static_cast<int>(ChildrenInLayout().size());
  if (axis == 0) {
    // Without a number of columns it likes to be about as wide as high, and can do with one.
    const int liked = Columns > 0
                          ? std::min(Columns, count)
                          : static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))));
    // Seven children without Columns like ceil(sqrt(7)) = 3 columns.
    SetSizes(0, {lengthOf(Columns > 0 ? liked : std::min(count, 1), 0), lengthOf(liked, 0), 0});
  } else {
    const int columns = columnsIn(Rect().Size().X);
    // Rounds up: seven children in three columns need (7 + 2) / 3 = 3 rows.
    const float height = lengthOf((count + columns - 1) / columns, 1);
    SetSizes(1, {height, height, 0});
  }
}

void GridGroup::Place(int axis) {
  const auto& children = ChildrenInLayout();
  const int count = static_cast<int>(children.size());
  const int columns = columnsIn(Rect().Size().X);
  // Only columns in use count, so that a single short row is aligned by its own width.
  const int used = axis == 0 ? std::min(columns, count) : (count + columns - 1) / columns;
  const float start =
      PaddingBefore(axis) + (Rect().Size()[axis] - lengthOf(used, axis)) * AlignmentAlong(axis);
  for (int i = 0; i < count; ++i) {
    // With three columns, child 4 goes to column 1 of row 1.
    const int cell = axis == 0 ? i % columns : i / columns;
    PlaceChild(*children[static_cast<size_t>(i)], axis,
               start + static_cast<float>(cell) * (CellSize[axis] + Spacing[axis]), CellSize[axis]);
  }
}

}  // namespace engine
