// The board gives way around a hit: a bubble moves a little outwards and back, later the farther it
// is from there.
#pragma once

#include "client/match/views/bubble_prefab.h"
#include "client/match/views/synced_tween_animation.h"

namespace client {

class BubbleRippleAnimation : public SyncedTweenAnimation {
 public:
  struct RippleAnimationInfo {
    float Movement = 0.12f;  // in units of the world
    float Duration = 0.1f;   // seconds, one way
    float Delay = 0.05f;     // seconds for each unit of distance
    float FlatDelayReduction = 0.05f;
    engine::Ease Ease = engine::Ease::OutQuad;
    friend FIELDS(RippleAnimationInfo, Movement, Duration, Delay, FlatDelayReduction, Ease)
  };

  void Initialize(BubblePrefab& bubble, const RippleAnimationInfo& info, Vector3 origin);
  void Dispose() override;

 protected:
  engine::Tween Tween() const override { return tween; }

 private:
  engine::Tween tween;
};

}  // namespace client
