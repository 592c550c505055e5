#include "engine/ui/aspect_fitter.h"

#include "engine/scene/type.h"

namespace engine {
namespace {

// Setting a size may miss it by a rounding, and is itself a change of size.
bool Differ(float a, float b) { return std::abs(a - b) > 0.001f; }

}  // namespace

REGISTER_TYPE(AspectFitter)

void AspectFitter::SetMode(AspectMode newMode) {
  mode = newMode;
  fit();
}

void AspectFitter::SetRatio(float newRatio) {
  ratio = newRatio;
  fit();
}

void AspectFitter::fit() {
  if (!IsRunning() || !(ratio > 0)) return;
  UiObject& rect = Rect();
  const Vector2 size = rect.Size();
  if (mode == AspectMode::WidthControlsHeight) {
    if (Differ(size.Y, size.X / ratio)) rect.SetSize(1, size.X / ratio);
  } else if (mode == AspectMode::HeightControlsWidth) {
    if (Differ(size.X, size.Y * ratio)) rect.SetSize(0, size.Y * ratio);
  } else if (const UiObject* parent = rect.ParentRect(); parent && mode != AspectMode::None) {
    const Vector2 room = parent->Size();
    const bool isBoundByWidth = (room.X < room.Y * ratio) == (mode == AspectMode::FitInParent);
    const Vector2 delta =
        isBoundByWidth ? Vector2{0, room.X / ratio - room.Y} : Vector2{room.Y * ratio - room.X, 0};
    // Spread over the parent, so that its changes are noticed here.
    if (rect.AnchorLow() != Vector2{0, 0} || rect.AnchorHigh() != Vector2{1, 1})
      rect.SetAnchors({0, 0}, {1, 1});
    if (rect.SizeDelta() != delta) rect.SetSizeDelta(delta);
    if (rect.AnchoredPosition() != Vector2()) rect.SetAnchoredPosition({});
  }
}

}  // namespace engine
