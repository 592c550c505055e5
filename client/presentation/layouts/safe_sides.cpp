/*
 * Turns the screen's safe area from pixels into canvas units and insets the stretched rectangle by
 * it, once on creation and again at each screen change until it is destroyed.
 */
#include "client/presentation/layouts/safe_sides.h"

#include "engine/device/screen.h"
#include "engine/scene/type.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER_TYPE(SafeSides)

void SafeSides::OnCreated() {
  fit();
  Screen::Changed.Add(this, &SafeSides::fit);
}

void SafeSides::OnDestroyed() { Screen::Changed.Remove(this, &SafeSides::fit); }

void SafeSides::fit() {
  const auto* canvas = Object().FindInParents<Canvas>();
  if (!canvas) return;
  const float units = 1 / canvas->PixelsPerUnit();
  const engine::Rect safe = Screen::SafeArea();
  const float left = safe.Min.X * units, below = safe.Min.Y * units;
  const float right = (Screen::Size().X - safe.Max().X) * units;
  Rect().Stretch();
  // With 20 units covered on the left alone, the width shrinks by 20 and the position moves 10 to
  // the right.
  Rect().SetSizeDelta({-left - right, -below});
  Rect().SetAnchoredPosition({(left - right) / 2, below / 2});
}

}  // namespace client
