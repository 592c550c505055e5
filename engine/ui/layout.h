// Layout: how UI rectangles get their sizes and places from what is in them.
//
// Components say how large they want to be (ILayoutElement), and others place rectangles by that
// (ILayoutController): groups place their children (layout_group.h), fitters size their own. What
// has changed is marked, and laid out once, before the frame is drawn.
//
//   list.Destroy();  MakeRows(panel);
//   RebuildNow(panel);              // or at once: sizes are right when it returns
//   float height = panel.Size().Y;
//
// A pass settles the width of everything, then the height. For each it first measures (children
// before parents), then places (parents before children).
#pragma once

#include "engine/scene/ui_object.h"

namespace engine {

// Along one axis. A negative part says nothing about it.
struct LayoutSizes {
  float Minimum = -1;
  float Preferred = -1;
  float Flexible = -1;  // a share of the room that is left
};

// A component that knows how large it wants to be. The largest answer on an object counts.
class ILayoutElement {
 public:
  virtual ~ILayoutElement() = default;
  // Axis 0 is the width. When the height is asked for, the rectangle already has its width. Asked a
  // few times in a pass: what takes long to find out is worth keeping.
  virtual LayoutSizes SizesAlong(int axis) = 0;
};

// A component that sets sizes or places. On one object, those that size the object itself come
// before its groups.
class ILayoutController {
 public:
  virtual ~ILayoutController() = default;
  virtual void SetLayoutHorizontal() = 0;
  virtual void SetLayoutVertical() = 0;
};

// A component that can take its object out of the groups above it.
class ILayoutIgnorer {
 public:
  virtual ~ILayoutIgnorer() = default;
  virtual bool IgnoresLayout() const = 0;
};

// Its sizes have changed: before the frame is drawn it is laid out again, from the topmost group
// that depends on it. Graphics, layout elements and groups do it by themselves; code does it that
// resizes a rectangle with none of these. While a pass runs only what sizes itself is noted, and
// the groups above it place it once more.
void MarkForLayout(UiObject& rectangle);
bool IsLayingOut();

// Lays out the rectangle and everything in it.
void RebuildNow(UiObject& rectangle);
// Lays out all that is marked. Most callers want UpdateCanvases (canvas.h).
void RebuildWhatIsMarked();

// What the object's components want together. No part is negative, and the preferred size is never
// below the minimum.
LayoutSizes SizesOf(const UiObject& rectangle, int axis);
inline float MinimumSize(const UiObject& rectangle, int axis) {
  return SizesOf(rectangle, axis).Minimum;
}
inline float PreferredSize(const UiObject& rectangle, int axis) {
  return SizesOf(rectangle, axis).Preferred;
}

}  // namespace engine
