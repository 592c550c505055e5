// The base of the rules below that take part in the layout of rectangles: a subclass says where
// things belong.
//
//   class LayoutTwice : public LayoutController {
//    public:
//     void SetLayout() override { Rect().SetSize(1, Rect().Size().X * 2); }
//   };
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/ui/layout.h"

namespace client {

// Of the rectangle that its object stands in. An Error where there is none.
inline Vector2 ParentSize(const Component& component) {
  return Ref<UiObject>(component.Rect().ParentRect())->Size();
}

class LayoutController : public Component, public ILayoutController {
 public:
  // A pass does it twice, once for each axis.
  void SetLayoutHorizontal() override { SetLayout(); }
  void SetLayoutVertical() override { SetLayout(); }
  virtual void SetLayout() = 0;

  // Has it done before the next picture.
  void SetDirty() {
    if (IsRunning()) MarkForLayout(Rect());
  }

  void OnEnabled() override { SetDirty(); }
  void OnSizeChanged() override { SetDirty(); }
  void OnParentChanged() override { SetDirty(); }
  void OnChildrenChanged() override { SetDirty(); }

 private:
  friend FIELDS_OF(LayoutController, Component)
};

}  // namespace client
