// The base of groups: components that place the children of their object. HorizontalGroup,
// VerticalGroup and GridGroup are here; others are written like this:
//
//   class Stairs : public LayoutGroup {
//    protected:
//     void Measure(int axis) override {
//       LayoutGroup::Measure(axis);                       // finds the children that take part
//       SetSizes(axis, {.Preferred = ...});               // what it wants for them
//     }
//     void Place(int axis) override {
//       for (UiObject* child : ChildrenInLayout()) PlaceChild(*child, axis, position, size);
//     }
//   };
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/layout.h"

namespace engine {

// Where something stands in the room that it has.
enum class Alignment {
  UpperLeft,
  UpperCenter,
  UpperRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  LowerLeft,
  LowerCenter,
  LowerRight,
};
ENUM_NAMES(Alignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight,
           LowerLeft, LowerCenter, LowerRight)

class LayoutGroup : public Component, public ILayoutElement, public ILayoutController {
 public:
  // Code that changes a group's settings calls MarkForLayout(Rect()).
  Insets Padding;
  Alignment ChildAlignment = Alignment::UpperLeft;

  // Both steps of a pass, for each axis; see layout.h.
  virtual void Measure(int axis);
  void SetLayoutHorizontal() override { Place(0); }
  void SetLayoutVertical() override { Place(1); }

  LayoutSizes SizesAlong(int axis) override { return sizes[axis]; }

  void OnEnabled() override { MarkForLayout(Rect()); }
  void OnDisabled() override { MarkForLayout(Rect()); }
  void OnSizeChanged() override { MarkForLayout(Rect()); }
  void OnChildrenChanged() override { MarkForLayout(Rect()); }

 protected:
  virtual void Place(int axis) = 0;

  // Active, and not ignoring layout; as Measure(0) found them.
  const std::vector<UiObject*>& ChildrenInLayout() const { return inLayout; }
  void SetSizes(int axis, LayoutSizes newSizes) { sizes[axis] = newSizes; }

  // From the upper left corner of the group to that of the child, rightwards and downwards. Without
  // a size the child keeps its own.
  static void PlaceChild(UiObject& child, int axis, float position, float size);
  static void PlaceChild(UiObject& child, int axis, float position);

  float PaddingAlong(int axis) const {
    return axis == 0 ? Padding.Left + Padding.Right : Padding.Top + Padding.Bottom;
  }
  float PaddingBefore(int axis) const { return axis == 0 ? Padding.Left : Padding.Top; }
  // 0 at the left or upper end, 1 at the other.
  float AlignmentAlong(int axis) const {
    return static_cast<float>(static_cast<int>(ChildAlignment) / (axis == 0 ? 1 : 3) % 3) / 2;
  }

 private:
  std::vector<UiObject*> inLayout;
  LayoutSizes sizes[2];

  friend FIELDS_OF(LayoutGroup, Component, Padding, ChildAlignment)
};

}  // namespace engine
