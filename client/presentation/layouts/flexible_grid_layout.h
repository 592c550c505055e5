// A grid that finds out its rows and columns from the number of its children, and stretches their
// cells over its room.
//
// All children count for rows and columns, but only those that take part in the layout get a cell.
#pragma once

#include "client/names.h"
#include "engine/ui/layout_group.h"

namespace client {

class FlexibleGridLayout : public LayoutGroup {
 public:
  enum class Alignment { Horizontal, Vertical };
  enum class FitType { Uniform, Width, Height, FixedRows, FixedColumns, FixedBoth };
  enum class CellPerspectiveRatioType { None, WidthControlHeight, HeightControlWidth };

  Alignment alignment = Alignment::Horizontal;  // row by row; or wrapping after `rows` cells
  FitType fitType = FitType::Uniform;
  int columns = 0;  // written for the fixed types, found out for the others
  int rows = 0;
  Vector2 cellSize;  // where it isn't fitted
  Vector2 spacing;
  bool NudgeLastItemsOver = false;  // centres a last row that isn't full
  bool reverseRows = false;         // the first one is the lowest
  bool fitX = false;
  bool fitY = false;
  CellPerspectiveRatioType cellPerspectiveRatioType = CellPerspectiveRatioType::None;
  float cellPerspectiveRatioValue = 1;

 protected:
  // Both sides of a cell depend on each other, so each axis places them along both: what is in a
  // cell finds its width settled first, and its height at the end.
  void Place(int axis) override;

 private:
  void countCells(int children);
  void sizeCells();

  friend ENUM_NAMES(Alignment, Horizontal, Vertical);
  friend ENUM_NAMES(FitType, Uniform, Width, Height, FixedRows, FixedColumns, FixedBoth);
  friend ENUM_NAMES(CellPerspectiveRatioType, None, WidthControlHeight, HeightControlWidth);
  friend FIELDS_OF(FlexibleGridLayout, LayoutGroup, alignment, fitType, columns, rows, cellSize,
                   spacing, NudgeLastItemsOver, reverseRows, fitX, fitY, cellPerspectiveRatioType,
                   cellPerspectiveRatioValue)
};

}  // namespace client
