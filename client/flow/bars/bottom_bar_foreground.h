#pragma once

#include "client/flow/bars/button_image_effect.h"
#include "client/presentation/transitions/transitionable.h"
#include "engine/ui/canvas_group.h"

namespace client {

class BottomBarButton;

// Icon and caption of a tab, over the plate.
class BottomBarForeground : public Component {
 public:
  bool IsDisabled = false;  // dimmed, and without touches

  void Select(bool instant);
  void Unselect();
  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;
  void Update() override;

 private:
  Ref<ButtonImageEffect> ImageEffect;
  Ref<Transitionable> TextTransitionable;
  Ref<BottomBarButton> Button;
  Ref<CanvasGroup> canvasGroup, buttonCanvasGroup;

  friend FIELDS_OF(BottomBarForeground, Component, IsDisabled, ImageEffect, TextTransitionable,
                   Button)
};

}  // namespace client
