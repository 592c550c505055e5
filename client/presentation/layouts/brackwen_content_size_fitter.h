// As large as its content needs or wants to be, with some room added.
#pragma once

#include "client/names.h"
#include "client/presentation/layouts/set_struct.h"
#include "engine/scene/component.h"
#include "engine/ui/layout.h"

namespace client {

class BrackwenContentSizeFitter : public Component, public ILayoutController {
 public:
  enum class FitMode { Unconstrained, MinSize, PreferredSize };

  engine::Rect Padding;  // X is added to the width, Y to the height

  FitMode horizontalFit() const { return m_HorizontalFit; }
  void SetHorizontalFit(FitMode fit) {
    if (SetStruct(m_HorizontalFit, fit)) SetDirty();
  }
  FitMode verticalFit() const { return m_VerticalFit; }
  void SetVerticalFit(FitMode fit) {
    if (SetStruct(m_VerticalFit, fit)) SetDirty();
  }

  // Has it done before the next picture.
  void SetDirty() {
    if (IsRunning()) MarkForLayout(Rect());
  }
  void HandleSelfFittingAlongAxis(int axis);

  void SetLayoutHorizontal() override { HandleSelfFittingAlongAxis(0); }
  void SetLayoutVertical() override { HandleSelfFittingAlongAxis(1); }
  void OnEnabled() override { SetDirty(); }
  void OnDisabled() override { MarkForLayout(Rect()); }
  void OnSizeChanged() override { SetDirty(); }

 private:
  FitMode m_HorizontalFit = FitMode::Unconstrained;
  FitMode m_VerticalFit = FitMode::Unconstrained;

  friend ENUM_NAMES(FitMode, Unconstrained, MinSize, PreferredSize);
  friend FIELDS_OF(BrackwenContentSizeFitter, Component, m_HorizontalFit, m_VerticalFit, Padding)
};

}  // namespace client
