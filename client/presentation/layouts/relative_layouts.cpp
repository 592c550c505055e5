/*
 * Reads the parent's size at each layout call and turns it into a size, a size delta, an anchored
 * position or the wishes of a LayoutElement. LayoutRelativeWidth also asks for another pass.
 */
#include "client/presentation/layouts/relative_layouts.h"

#include "engine/scene/type.h"
#include "engine/time/task.h"

namespace client {
namespace {

Task<> MarkInNextFrame(UiObject& rectangle) {
  co_await NextFrame();
  MarkForLayout(rectangle);
}

}  // namespace

REGISTER_TYPE(LayoutRelativeHeight)
REGISTER_TYPE(LayoutRelativeX)
REGISTER_TYPE(LayoutRelativeY)
REGISTER_TYPE(LayoutHeightByParent)
REGISTER_TYPE(LayoutRelativeHeight_Old)
REGISTER_TYPE(LayoutRelativeWidth)

void LayoutRelativeHeight::SetLayout() { Rect().SetSize(1, ParentSize(*this).Y * Ratio); }

void LayoutRelativeX::Set(float value) {
  ratio = value;
  SetLayout();
}

void LayoutRelativeX::SetLayout() {
  const float width = ParentSize(*this).X;
  // Ratio 0.25 in a parent 200 wide gives -50 from the middle; inverted it gives 50.
  Rect().SetAnchoredPosition(
      {width * ((invert ? 1 - ratio : ratio) - 0.5f), Rect().AnchoredPosition().Y});
}

void LayoutRelativeY::SetLayout() {
  Rect().SetAnchoredPosition({Rect().AnchoredPosition().X, ParentSize(*this).Y * (Ratio - 0.5f)});
}

void LayoutHeightByParent::Apply() {
  const Ref<LayoutElement> element = Object().Find<LayoutElement>();
  // Both axes take the parent's height; the flexible share is cleared so that the element isn't
  // stretched beyond it.
  element->SetPreferred(One.XY() * ParentSize(*this).Y);
  element->SetFlexible({});
}

void LayoutRelativeHeight_Old::Apply() {
  Rect().SetSizeDelta({Rect().SizeDelta().X, ParentSize(*this).Y * Ratio});
}

void LayoutRelativeWidth::Apply() {
  Rect().SetSizeDelta({ParentSize(*this).X * Ratio, Rect().SizeDelta().Y});
  SetDirty();
}

void LayoutRelativeWidth::SetDirty() {
  if (!IsRunning()) return;
  // Apply comes here from within a layout pass, so the mark waits for the next frame.
  if (IsLayingOut())
    StartRoutine(*this, MarkInNextFrame(Rect()));
  else
    MarkForLayout(Rect());
}

}  // namespace client
