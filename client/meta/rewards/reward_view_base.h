// What shows one reward. The catalogue (BubbleSet::RewardViews) has a template for each kind;
// RewardUtils::CreateRewardView makes the fitting one.
#pragma once

#include "client/names.h"
#include "engine/scene/ui_object.h"
#include "engine/tween/tween.h"

namespace client {

class RewardViewBase : public Component {
 public:
  virtual void Init(const Reward& model) = 0;

  // Turns what is seen, not the lock.
  void SetRotation(float angle);
  void ShowAsLocked(bool isLocked);
  // Until it pops up.
  void Hide();
  void ShowPopAnimation();

 protected:
  Ref<UiObject> appearanceRoot;
  Ref<SceneObject> lockIcon;

 private:
  Vector3 popInScale{1.25f, 1.25f, 1.25f};
  float popInDuration = 0.15f;
  Ease popInEase = Ease::InOutFlash;
  float popOutDuration = 0.45f;
  Ease popOutEase = Ease::OutBack;

  friend FIELDS_OF(RewardViewBase, Component, appearanceRoot, lockIcon, popInScale, popInDuration,
                   popInEase, popOutDuration, popOutEase)
};

}  // namespace client
