// A copy of the selected bubble on its way into the launcher, where the one that rests there is then
// shown. It ends with the turn.
#pragma once

#include "client/match/effects/bubble_spline_tween.h"
#include "simulation/schema/events.h"

namespace client {

class BubbleIntoLauncherSpline : public BubbleSplineTween {
 public:
  using BubbleSplineTween::Init;
  void Init(BubblePrefab& newPreviewBubble, BubbleType type, uint8_t subType,
            std::function<void()> animationEvent, std::optional<Vector3> origin,
            std::optional<Vector3> destination, std::function<void()> onComplete);
  Tween GetPreviewTween(int index) override;
  void OnAnimComplete();
  void Kill();

 private:
  void HandleTurnEnded(const simulation::EventTurnEnded&) { Kill(); }

  Tween animEvent;
  Ref<BubblePrefab> previewBubble;
  Tween tween;

  friend FIELDS_OF(BubbleIntoLauncherSpline, BubbleSplineTween)
};

}  // namespace client
