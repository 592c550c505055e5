/*
 * Keeps the label at the right end of the bar's fill, without touching its height.
 */
#include "client/meta/road/horizontal_fillbar_indicator.h"

#include <algorithm>

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(HorizontalFillbarIndicator)

void HorizontalFillbarIndicator::Update() {
  const float end = fillbar->FillAmount() * fillbar->Rect().Size().X;
  // With a width of 200, a fill of 0.1 ends at 20, but a minimum of 50 holds the label at 50.
  Rect().SetAnchoredPosition({std::max(minLeftPosition, end), Rect().AnchoredPosition().Y});
}

}  // namespace client
