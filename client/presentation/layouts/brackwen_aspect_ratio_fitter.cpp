/*
 * Derives one side of a rectangle from the other, or both from the parent, by the ratio of width
 * to height. Setters, a changed size and a changed parent lead to UpdateRect, which does its work
 * at once and not in a layout pass. OnParentChanged also serves OnEnabled, and notes whether there
 * is a parent before the rectangle is updated.
 */
#include "client/presentation/layouts/brackwen_aspect_ratio_fitter.h"

#include <cmath>

#include "base/error.h"
#include "client/presentation/layouts/set_struct.h"
#include "engine/scene/type.h"
#include "engine/ui/canvas.h"

namespace client {
namespace {

// Setting a size may miss it by a rounding, and is itself a change of size.
void SetLength(UiObject& rectangle, int axis, float length) {
  // A difference of up to 0.001 counts as met, which ends the round from SetSize through
  // OnSizeChanged back to UpdateRect.
  if (std::abs(rectangle.Size()[axis] - length) > 0.001f) rectangle.SetSize(axis, length);
}

}  // namespace

REGISTER_TYPE(BrackwenAspectRatioFitter)

void BrackwenAspectRatioFitter::SetAspectMode(AspectMode mode) {
  if (SetStruct(m_AspectMode, mode)) SetDirty();
}

void BrackwenAspectRatioFitter::SetAspectRatio(float ratio) {
  if (SetStruct(m_AspectRatio, ratio)) SetDirty();
}

bool BrackwenAspectRatioFitter::IsComponentValidOnObject() const {
  const auto* canvas = Object().Find<Canvas>();
  return !canvas || &canvas->Topmost() != canvas || canvas->Space == CanvasSpace::World;
}

bool BrackwenAspectRatioFitter::IsAspectModeValid() const {
  return m_DoesParentExist ||
         (m_AspectMode != AspectMode::FitInParent && m_AspectMode != AspectMode::EnvelopeParent);
}

void BrackwenAspectRatioFitter::OnStarted() {
  if (!IsComponentValidOnObject() || !IsAspectModeValid()) SetEnabled(false);
}

void BrackwenAspectRatioFitter::OnParentChanged() {
  m_DoesParentExist = Object().Parent() != nullptr;
  UpdateRect();
}

Vector2 BrackwenAspectRatioFitter::GetParentSize() const {
  const UiObject* parent = Rect().ParentRect();
  return parent ? parent->Size() : Vector2();
}

float BrackwenAspectRatioFitter::GetSizeDeltaToProduceSize(float size, int axis) const {
  if (axis != 0 && axis != 1)
    throw base::Error(base::ErrorKind::ArgumentOutOfRange,
                      "There is no axis " + std::to_string(axis));
  // A size is the parent's size times the span of the anchors, plus the delta. With a full span,
  // 800 wanted in a parent of 600 gives 200.
  return size - GetParentSize()[axis] * (Rect().AnchorHigh()[axis] - Rect().AnchorLow()[axis]);
}

void BrackwenAspectRatioFitter::UpdateRect() {
  if (!IsRunning() || !IsComponentValidOnObject()) return;
  UiObject& rect = Rect();
  switch (m_AspectMode) {
    case AspectMode::None:
      return;
    case AspectMode::WidthControlsHeight:
      // For a width of 400, a ratio of 2 and a padding of 10 the height is 210.
      return SetLength(rect, 1, rect.Size().X / m_AspectRatio + Padding.Y);
    case AspectMode::HeightControlsWidth:
      return SetLength(rect, 0, rect.Size().Y * m_AspectRatio + Padding.X);
    case AspectMode::FitInParent:
    case AspectMode::EnvelopeParent:
      break;
  }
  if (!m_DoesParentExist) return;
  // The anchors come first, as the delta below is computed from their span.
  rect.SetAnchors({0, 0}, {1, 1});
  rect.SetAnchoredPosition({});
  const Vector2 parent = GetParentSize();
  Vector2 delta;
  // In a parent of 800 by 600 with a ratio of 1, fitting starts from the height and sets the
  // width's delta to 600 - 800 = -200, while enveloping starts from the width and sets the
  // height's delta to 800 - 600 = 200.
  if ((parent.Y * m_AspectRatio < parent.X) != (m_AspectMode == AspectMode::FitInParent))
    delta.Y = GetSizeDeltaToProduceSize(parent.X / m_AspectRatio, 1);
  else
    delta.X = GetSizeDeltaToProduceSize(parent.Y * m_AspectRatio, 0);
  rect.SetSizeDelta(delta);
}

}  // namespace client
