// Sizes that are written in data, for a rectangle whose other components don't say them or say too
// little.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/layout.h"

namespace engine {

class LayoutElement : public Component, public ILayoutElement, public ILayoutIgnorer {
 public:
  // Width and height; a negative one says nothing.
  Vector2 Minimum() const { return minimum; }
  Vector2 Preferred() const { return preferred; }
  Vector2 Flexible() const { return flexible; }
  void SetMinimum(Vector2 size) { change(minimum, size); }
  void SetPreferred(Vector2 size) { change(preferred, size); }
  void SetFlexible(Vector2 share) { change(flexible, share); }

  // Whether the groups above leave the rectangle where it is.
  bool IgnoresLayout() const override { return ignoresLayout; }
  void SetIgnoresLayout(bool ignores) { change(ignoresLayout, ignores); }

  LayoutSizes SizesAlong(int axis) override {
    return {minimum[axis], preferred[axis], flexible[axis]};
  }
  void OnEnabled() override { MarkForLayout(Rect()); }
  void OnDisabled() override { MarkForLayout(Rect()); }
  void OnSizeChanged() override { MarkForLayout(Rect()); }

 private:
  template <class T>
  void change(T& value, T newValue) {
    if (value == newValue) return;
    value = newValue;
    MarkForLayout(Rect());
  }

  Vector2 minimum{-1, -1};
  Vector2 preferred{-1, -1};
  Vector2 flexible{-1, -1};
  bool ignoresLayout = false;

  friend FIELDS_OF(LayoutElement, Component, minimum, preferred, flexible, ignoresLayout)
};

}  // namespace engine
