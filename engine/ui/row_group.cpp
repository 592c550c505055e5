/*
 * Lays out children in a row, with the same code for width (axis 0) and height (axis 1). Measure
 * adds up the children's wishes along the row and takes the largest across it. It leaves the
 * single wishes in a list that Place reads by index, so the last Measure before a Place must be of
 * the same axis, with the same children in the same order.
 */
#include "engine/ui/row_group.h"

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(HorizontalGroup)
REGISTER_TYPE(VerticalGroup)

LayoutSizes RowGroup::wishOf(const UiObject& child, int axis) const {
  const float own = child.Size()[axis];
  LayoutSizes wish =
      (axis == 0 ? SetsWidth : SetsHeight) ? SizesOf(child, axis) : LayoutSizes{own, own, 0};
  // Where the size isn't set, this share widens only the child's room; placeIn aligns the
  // unchanged child within it.
  if (axis == 0 ? FillsWidth : FillsHeight) wish.Flexible = std::max(wish.Flexible, 1.0f);
  return wish;
}

void RowGroup::Measure(int axis) {
  LayoutGroup::Measure(axis);
  wishes.clear();
  LayoutSizes total{0, 0, 0};
  for (const UiObject* child : ChildrenInLayout()) {
    const LayoutSizes wish = wishes.emplace_back(wishOf(*child, axis));
    if (axis == along) {
      total.Minimum += wish.Minimum;
      total.Preferred += wish.Preferred;
      total.Flexible += wish.Flexible;
    } else {
      total.Minimum = std::max(total.Minimum, wish.Minimum);
      total.Preferred = std::max(total.Preferred, wish.Preferred);
      total.Flexible = std::max(total.Flexible, wish.Flexible);
    }
  }
  float around = PaddingAlong(axis);
  // Three children have two gaps. Without the check, size() - 1 would wrap around for none.
  if (axis == along && !wishes.empty()) around += Spacing * static_cast<float>(wishes.size() - 1);
  total.Minimum += around;
  total.Preferred += around;
  SetSizes(axis, total);
}

void RowGroup::Place(int axis) { axis == along ? placeAlong(axis) : placeAcross(axis); }

void RowGroup::placeAlong(int axis) {
  const LayoutSizes total = SizesAlong(axis);
  const float size = Rect().Size()[axis];
  const float surplus = std::max(0.0f, size - total.Preferred);
  const float perShare = total.Flexible > 0 ? surplus / total.Flexible : 0;
  // With less room than they would like, all give way alike.
  const float give = total.Preferred - total.Minimum;
  // With a minimum of 100, a preferred 200 and a size of 150, each child gets halfway from its
  // minimum to its preferred size.
  const float part = give > 0 ? Clamp01((size - total.Minimum) / give) : 1;

  float position = PaddingBefore(axis);
  if (total.Flexible <= 0) position += surplus * AlignmentAlong(axis);
  const auto& children = ChildrenInLayout();
  for (size_t i = 0; i < children.size(); ++i) {
    const LayoutSizes wish = wishes[i];
    const float room = Lerp(wish.Minimum, wish.Preferred, part) + wish.Flexible * perShare;
    placeIn(*children[i], axis, position, room, wish);
    position += room + Spacing;
  }
}

void RowGroup::placeAcross(int axis) {
  const float room = Rect().Size()[axis] - PaddingAlong(axis);
  const auto& children = ChildrenInLayout();
  for (size_t i = 0; i < children.size(); ++i)
    placeIn(*children[i], axis, PaddingBefore(axis), room, wishes[i]);
}

void RowGroup::placeIn(UiObject& child, int axis, float position, float room, LayoutSizes wish) {
  const bool sets = axis == 0 ? SetsWidth : SetsHeight;
  const float most = wish.Flexible > 0 ? room : wish.Preferred;
  // The minimum wins even over the room, so a child may stick out.
  const float size = sets ? std::max(wish.Minimum, std::min(room, most)) : child.Size()[axis];
  PlaceChild(child, axis, position + (room - size) * AlignmentAlong(axis), size);
}

}  // namespace engine
