// What layout asks of the components of a UI rectangle, and how they ask for layout.
//
// The pass itself, groups and fitters are in ui/ beside this; labels and images only need what
// stands here.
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
  // Axis 0 is the width. When the height is asked for, the rectangle already has its width.
  virtual LayoutSizes SizesAlong(int axis) = 0;
};

// Its sizes have changed: the rectangle is laid out again before the frame is drawn. Nothing while
// a pass runs.
void MarkForLayout(UiObject& rectangle);

}  // namespace engine
