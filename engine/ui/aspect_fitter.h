// Keeps its rectangle in one shape, whatever size it gets.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/layout.h"

namespace engine {

enum class AspectMode {
  None,
  WidthControlsHeight,
  HeightControlsWidth,
  FitInParent,  // as large as it can be within the parent
  CoverParent,  // as small as it can be around the parent
};
ENUM_NAMES(AspectMode, None, WidthControlsHeight, HeightControlsWidth, FitInParent, CoverParent)

class AspectFitter : public Component {
 public:
  AspectMode Mode() const { return mode; }
  float Ratio() const { return ratio; }  // width by height
  void SetMode(AspectMode newMode);
  void SetRatio(float newRatio);

  void OnEnabled() override { fit(); }
  void OnParentChanged() override { fit(); }
  void OnSizeChanged() override { fit(); }

 private:
  void fit();

  AspectMode mode = AspectMode::None;
  float ratio = 1;

  friend FIELDS_OF(AspectFitter, Component, mode, ratio)
};

}  // namespace engine
