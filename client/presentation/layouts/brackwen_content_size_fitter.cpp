/*
 * Sets the width in the horizontal pass and the height in the vertical one, from the content's
 * minimum or preferred size plus padding; an unconstrained axis keeps its size.
 */
#include "client/presentation/layouts/brackwen_content_size_fitter.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BrackwenContentSizeFitter)

void BrackwenContentSizeFitter::HandleSelfFittingAlongAxis(int axis) {
  const FitMode fit = axis == 0 ? m_HorizontalFit : m_VerticalFit;
  if (fit == FitMode::Unconstrained) return;
  const LayoutSizes sizes = SizesOf(Rect(), axis);
  Rect().SetSize(axis,
                 (fit == FitMode::MinSize ? sizes.Minimum : sizes.Preferred) + Padding.Min[axis]);
}

}  // namespace client
