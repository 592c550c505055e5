/*
 * Splits a row into one wide tab and equal others, keeping the row's total width, and adds the
 * widths up into left edges.
 */
#include "client/flow/bars/bar_layout_builder.h"

namespace client {

BarLayoutBuilder::Layout BarLayoutBuilder::Build(int count, float baseWidth, int expandedIndex,
                                                 float expandedScale) {
  const float expanded = baseWidth * expandedScale;
  const auto all = static_cast<float>(count);
  // Four tabs of 100 at scale 1.2: one gets 120, the others (400 - 120) / 3 = 93.3. A lone tab
  // would divide by zero.
  const float rest = count > 1 ? (all * baseWidth - expanded) / (all - 1) : 0;
  Layout layout;
  float left = 0;
  for (int i = 0; i < count; ++i) {
    const float width = i == expandedIndex ? expanded : rest;
    layout.Widths.push_back(width);
    layout.CenterXs.push_back(left);
    left += width;
  }
  return layout;
}

}  // namespace client
