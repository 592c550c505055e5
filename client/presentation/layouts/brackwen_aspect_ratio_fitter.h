// Keeps its rectangle in one shape, with some room added to the side that follows.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/ui/layout.h"

namespace client {

class BrackwenAspectRatioFitter : public Component, public ILayoutController {
 public:
  enum class AspectMode {
    None,
    WidthControlsHeight,
    HeightControlsWidth,
    FitInParent,     // as large as it can be within the parent
    EnvelopeParent,  // as small as it can be around the parent
  };

  Vector2 Padding;  // no part of the last two modes

  AspectMode aspectMode() const { return m_AspectMode; }
  void SetAspectMode(AspectMode mode);
  float aspectRatio() const { return m_AspectRatio; }  // width by height
  void SetAspectRatio(float ratio);

  // At once.
  void SetDirty() { UpdateRect(); }
  void UpdateRect();

  // What can't work switches itself off at the start: on a topmost canvas that follows the screen,
  // or without the parent that its mode needs.
  bool IsComponentValidOnObject() const;
  bool IsAspectModeValid() const;
  bool DoesParentExists() const { return m_DoesParentExist; }

  Vector2 GetParentSize() const;
  float GetSizeDeltaToProduceSize(float size, int axis) const;

  void OnEnabled() override { OnParentChanged(); }
  void OnStarted() override;
  void OnDisabled() override { MarkForLayout(Rect()); }
  void OnParentChanged() override;
  void OnSizeChanged() override { UpdateRect(); }
  void SetLayoutHorizontal() override {}
  void SetLayoutVertical() override {}

 private:
  AspectMode m_AspectMode = AspectMode::None;
  float m_AspectRatio = 1;
  bool m_DoesParentExist = false;

  friend ENUM_NAMES(AspectMode, None, WidthControlsHeight, HeightControlsWidth, FitInParent,
                    EnvelopeParent);
  friend FIELDS_OF(BrackwenAspectRatioFitter, Component, m_AspectMode, m_AspectRatio, Padding)
};

}  // namespace client
