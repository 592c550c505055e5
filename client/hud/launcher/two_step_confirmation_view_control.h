#pragma once

#include "client/names.h"
#include "engine/scene/scene_object.h"
#include "engine/tween/ease.h"

namespace client {

// Slides a view in and out.
class TwoStepConfirmationViewControl : public Component {
 public:
  Ref<SceneObject> AnimationTarget;
  float AnimationDuration = 0;
  Ease InAnimationEase = Ease::Unset, OutAnimationEase = Ease::Unset;
  Vector3 InPosition, OutInPosition;  // in its parent: shown, and hidden

  void SetVisible(bool visible, bool animate);

 private:
  friend FIELDS_OF(TwoStepConfirmationViewControl, Component, AnimationTarget, AnimationDuration,
                   InAnimationEase, OutAnimationEase, InPosition, OutInPosition)
};

}  // namespace client
