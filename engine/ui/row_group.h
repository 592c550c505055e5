// Groups that place their children one after the other: side by side, or from top to bottom.
#pragma once

#include "engine/ui/layout_group.h"

namespace engine {

class RowGroup : public LayoutGroup {
 public:
  float Spacing = 0;
  // Whether children are as large as they want to be, within the room that there is. Else they keep
  // their sizes.
  bool SetsWidth = false;
  bool SetsHeight = false;
  // Whether room that is left is shared out, also among children that don't ask for it.
  bool FillsWidth = false;
  bool FillsHeight = false;

  void Measure(int axis) override;

 protected:
  explicit RowGroup(int rowAxis) : along(rowAxis) {}
  void Place(int axis) override;

 private:
  LayoutSizes wishOf(const UiObject& child, int axis) const;
  void placeAlong(int axis);
  void placeAcross(int axis);
  void placeIn(UiObject& child, int axis, float position, float room, LayoutSizes wish);

  const int along;
  std::vector<LayoutSizes> wishes;  // of the children, along the axis that is being laid out

  friend FIELDS_OF(RowGroup, LayoutGroup, Spacing, SetsWidth, SetsHeight, FillsWidth, FillsHeight)
};

class HorizontalGroup : public RowGroup {
 public:
  HorizontalGroup() : RowGroup(0) {}

 private:
  friend FIELDS_OF(HorizontalGroup, RowGroup)
};

class VerticalGroup : public RowGroup {
 public:
  VerticalGroup() : RowGroup(1) {}

 private:
  friend FIELDS_OF(VerticalGroup, RowGroup)
};

}  // namespace engine
