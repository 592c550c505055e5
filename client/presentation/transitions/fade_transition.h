#pragma once

#include "client/presentation/transitions/transition_base.h"
#include "engine/ui/canvas_group.h"

namespace client {

// Fades the canvas group on its object, which gets one if it has none. It takes touches from the
// end of its way in until the end of its way out.
class FadeTransition : public TransitionBase {
 public:
  void OnCreated() override { findGroup(); }
  void ToggleIsIn(bool instant) override;
  void ResetToHidden() override;
  void ResetToShown() override;

 private:
  void findGroup();
  void show(bool isShown);
  void takeTouches(bool takes);

  Ref<CanvasGroup> canvasGroup;
  Tween tween;
  bool isReady = false;

  friend FIELDS_OF(FadeTransition, TransitionBase)
};

}  // namespace client
