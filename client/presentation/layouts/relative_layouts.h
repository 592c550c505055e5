// Rectangles that are sized or placed by a fraction of their parent's.
#pragma once

#include "client/presentation/layouts/layout_controller.h"
#include "engine/ui/layout_element.h"

namespace client {

class LayoutRelativeHeight : public LayoutController {
 public:
  float Ratio = 0;
  void SetLayout() override;

 private:
  friend FIELDS_OF(LayoutRelativeHeight, LayoutController, Ratio)
};

// From the left edge of the parent (0) to the right one (1), for anchors in its middle.
class LayoutRelativeX : public LayoutController {
 public:
  void Set(float value);
  void SetLayout() override;

 private:
  float ratio = 0;
  bool invert = false;

  friend FIELDS_OF(LayoutRelativeX, LayoutController, ratio, invert)
};

// From the lower edge to the upper one.
class LayoutRelativeY : public LayoutController {
 public:
  float Ratio = 0;
  void SetLayout() override;

 private:
  friend FIELDS_OF(LayoutRelativeY, LayoutController, Ratio)
};

// Beside a LayoutElement: asks the group above for a square as high as the parent.
class LayoutHeightByParent : public Component, public ILayoutController {
 public:
  void Apply();
  void SetLayoutHorizontal() override { Apply(); }
  void SetLayoutVertical() override { Apply(); }

 private:
  friend FIELDS_OF(LayoutHeightByParent, Component)
};

// Writes the size delta, which is the height only where the vertical anchors coincide. New
// templates take LayoutRelativeHeight.
class LayoutRelativeHeight_Old : public Component, public ILayoutController {
 public:
  float Ratio = 0;
  void Apply();
  void SetLayoutHorizontal() override { Apply(); }
  void SetLayoutVertical() override { Apply(); }

 private:
  friend FIELDS_OF(LayoutRelativeHeight_Old, Component, Ratio)
};

// Also writes the size delta. It asks to be laid out again each time it was, so that its page never
// rests: only for where nothing else does.
class LayoutRelativeWidth : public Component, public ILayoutController {
 public:
  float Ratio = 0;
  void Apply();
  void SetDirty();
  void SetLayoutHorizontal() override { Apply(); }
  void SetLayoutVertical() override { Apply(); }
  void OnEnabled() override { SetDirty(); }

 private:
  friend FIELDS_OF(LayoutRelativeWidth, Component, Ratio)
};

}  // namespace client
