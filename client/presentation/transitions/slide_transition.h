#pragma once

#include "client/presentation/transitions/transition_base.h"
#include "engine/scene/ui_object.h"

namespace client {

enum class SlideDirection { Left, Right, Top, Bottom };
ENUM_NAMES(SlideDirection, Left, Right, Top, Bottom)

// Comes from beyond an edge, and goes there. It sets its object's anchored position, scale and size
// delta: stretch the object over its parent, and place and size that one.
class SlideTransition : public TransitionBase {
 public:
  void Initialize(float duration, const Curve& easeIn, const Curve& easeOut,
                  bool isStartShown) override;
  // An instant one is over, with its completion, before it returns; IsIn changes after that.
  void ToggleIsIn(bool instant) override;
  void ResetToHidden() override;
  void ResetToShown() override;

  // The side where it is while it is hidden. Puts it at the end that it is at.
  void SetDirection(SlideDirection newDirection);

 private:
  void InitSlideTransform();
  void InitTransform();
  void ResetTransform();

  Vector3 positionIn, positionOut;
  Ref<UiObject> rectTransform;
  float width = 0;
  float height = 0;
  SlideDirection direction = SlideDirection::Right;
  bool isReady = false;

  friend FIELDS_OF(SlideTransition, TransitionBase, direction)
};

}  // namespace client
