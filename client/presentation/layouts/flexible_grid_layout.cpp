/*
 * Counts the rows and columns first, then sizes the cells from the room there is, and then places
 * the children that take part in the layout one by one. The results are written to the public
 * fields, so the next pass starts from the values of the last one.
 */
#include "client/presentation/layouts/flexible_grid_layout.h"

#include <cmath>

#include "engine/scene/type.h"

namespace client {
namespace {

// Rounded up.
int Quotient(int all, int each) { return (all + each - 1) / each; }

}  // namespace

REGISTER_TYPE(FlexibleGridLayout)

void FlexibleGridLayout::countCells(int children) {
  fitX = fitY = fitType != FitType::FixedBoth;
  // At least one of each, as they are divided by below.
  rows = std::max(rows, 1);
  columns = std::max(columns, 1);
  // The side of the smallest square that holds them: 5 children give 3.
  const int side = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(children))));
  switch (fitType) {
    case FitType::FixedBoth:
      break;
    case FitType::FixedRows:
      columns = Quotient(children, rows);
      break;
    case FitType::FixedColumns:
      rows = Quotient(children, columns);
      break;
    case FitType::Width:
      columns = side;
      rows = Quotient(children, side);
      break;
    case FitType::Height:
      rows = side;
      columns = Quotient(children, side);
      break;
    default:
      // 5 children with a side of 3 need 2 rows, and 2 rows need 3 columns.
      rows = Quotient(children, side);
      columns = Quotient(children, rows);
  }
}

void FlexibleGridLayout::sizeCells() {
  const Vector2 size = Rect().Size();
  const auto across = static_cast<float>(columns), down = static_cast<float>(rows);
  const float a = (size.X - spacing.X * (across - 1) - PaddingAlong(0)) / across;
  const float b = (size.Y - spacing.Y * (down - 1) - PaddingAlong(1)) / down;
  // Vertical swaps the two: 4 columns and 2 rows in 300 by 300, without padding or spacing, make
  // cells 150 wide and 75 high.
  const Vector2 fitted = alignment == Alignment::Horizontal ? Vector2{a, b} : Vector2{b, a};
  // Where spacing and padding leave no room the present size stays, as with 3 columns and gaps of
  // 400 in a width of 300.
  if (fitX && fitted.X > 0) cellSize.X = fitted.X;
  if (fitY && fitted.Y > 0) cellSize.Y = fitted.Y;
}

void FlexibleGridLayout::Place(int) {
  const auto children = static_cast<int>(Object().Children().size());
  // Without children the counts stay as they were.
  if (children == 0) return;
  countCells(children);
  sizeCells();

  const bool isHorizontal = alignment == Alignment::Horizontal;
  const int perGroup = isHorizontal ? columns : rows;
  const auto count = static_cast<int>(ChildrenInLayout().size());
  const Vector2 own = Rect().SizeDelta();
  for (int i = 0; i < count; ++i) {
    int row = i / perGroup;
    const int column = i % perGroup;
    float nudge = 0;
    // This is the row after the last full one. Of 7 children in 3 columns the last is alone in row
    // 2, with 2 cells empty, and moves by the width of one.
    if (NudgeLastItemsOver && row == count / perGroup) {
      const auto empty = static_cast<float>(columns - count % columns);
      nudge = (Padding.Left + (cellSize.X + spacing.X) * empty) * 0.5f;
    }
    // Settled before the place is computed, which uses both sides. One side is derived from the
    // other, so doing it again for the next child changes nothing.
    if (cellPerspectiveRatioType == CellPerspectiveRatioType::WidthControlHeight)
      cellSize.Y = cellPerspectiveRatioValue * cellSize.X;
    else if (cellPerspectiveRatioType == CellPerspectiveRatioType::HeightControlWidth)
      cellSize.X = cellPerspectiveRatioValue * cellSize.Y;
    // Turned round after the nudge, which finds the last row by its old number.
    if (isHorizontal && reverseRows) row = rows - 1 - row;

    Vector2 place{nudge + (spacing.X + cellSize.X) * static_cast<float>(column) + Padding.Left,
                  (spacing.Y + cellSize.Y) * static_cast<float>(row) + Padding.Top};
    const auto align = [&](int along, float before, int cells) {
      const float cell = cellSize[along], gap = spacing[along];
      // Centred, 3 cells of 50 in 300 move by (300 - 150) / 2 = 75. At the far end the first one
      // is mirrored to 300 - 0 - 50 = 250.
      if (AlignmentAlong(along) == 0.5f)
        place[along] += ((own[along] + gap + before + before) -
                         (cell + gap + before) * static_cast<float>(cells)) *
                        0.5f;
      else if (AlignmentAlong(along) == 1)
        place[along] = own[along] - place[along] - cell;
    };
    align(0, Padding.Left, columns);
    align(1, Padding.Top, rows);
    PlaceChild(*ChildrenInLayout()[static_cast<size_t>(i)], 0, place.X, cellSize.X);
    PlaceChild(*ChildrenInLayout()[static_cast<size_t>(i)], 1, place.Y, cellSize.Y);
  }
}

}  // namespace client
