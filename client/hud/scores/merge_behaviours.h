// How flying scores meet, and how the merged one fades.
#pragma once

#include "client/hud/scores/flying_score_behaviour.h"
#include "engine/tween/ease.h"
#include "engine/ui/canvas_group.h"

namespace client {

// The only one that takes a score out of the list of live ones: every score needs it.
class MergeMoveToTargetFlyingScoreBehaviour : public FlyingScoreBehaviour {
 public:
  void Merge(float duration, Vector3 target, std::function<void()> completion) override;

 private:
  Ease movementEase = Ease::InBack;

  friend FIELDS_OF(MergeMoveToTargetFlyingScoreBehaviour, FlyingScoreBehaviour, movementEase)
};

class PostMergeFadeOutFlyingScoreBehaviour : public FlyingScoreBehaviour {
 public:
  void PlayPostMergeBehaviour() override;

 private:
  float fadeOutDelay = 0.3f;
  float fadeOutScale = 1.5f;
  float fadeOutScaleDuration = 3;
  float fadeOutAlphaDuration = 1;
  Ref<CanvasGroup> canvasGroup;

  friend FIELDS_OF(PostMergeFadeOutFlyingScoreBehaviour, FlyingScoreBehaviour, fadeOutDelay,
                   fadeOutScale, fadeOutScaleDuration, fadeOutAlphaDuration, canvasGroup)
};

}  // namespace client
