// A bar of two layers: the one behind shows at once where the other will be in a moment.
#pragma once

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/time/task.h"
#include "engine/tween/ease.h"

namespace client {

class ProgressBarView : public Component {
 public:
  void SetFillSprite(const Asset<Sprite>& sprite) { fillImage->SetSprite(sprite); }
  // From 0 to 1; what lies beyond is cut off.
  void SetProgressAmount(float fillAmount);
  Task<> AnimateProgressAmount(float targetFillAmount);

 private:
  Ref<Image> fillImage;
  Ref<UiObject> backFillImageTransform;  // their right anchors are the levels
  Ref<UiObject> fillImageTransform;
  float progressAnimationDuration = 1;
  Ease progressAnimationEase = Ease::OutQuad;
  float backfillAnimationDuration = 1;
  Ease backfillAnimationEase = Ease::OutQuad;

  friend FIELDS_OF(ProgressBarView, Component, fillImage, backFillImageTransform,
                   fillImageTransform, progressAnimationDuration, progressAnimationEase,
                   backfillAnimationDuration, backfillAnimationEase)
};

}  // namespace client
