// A tween that keeps the match's time: it never runs by itself, but is moved to where the ticks are,
// also backwards.
#pragma once

#include "client/match/views/i_synced_animation.h"
#include "engine/scene/tracked.h"
#include "engine/tween/tween.h"

namespace client {

struct SyncedAnimationsHelper {
  // How much of the duration (in seconds) has passed since that tick, from 0 to 1.
  static float CalculateTime01(int startFrame, int currentFrame, float duration);
};

class SyncedTweenAnimation : public engine::Tracked, public ISyncedAnimation {
 public:
  bool IsPlaying() const override { return isPlaying; }
  int StartFrame() const { return startFrame; }
  void Play(int currentFrameNumber) override;
  void OnUpdate(int currentFrameNumber) override;
  void Dispose() override;

 protected:
  virtual engine::Tween Tween() const = 0;  // paused
  virtual void OnAnimationFinished() {}

  float Delay = 0;  // seconds

 private:
  bool isPlaying = false;
  int startFrame = 0;
  float duration = 0;  // with the delay
  float delayComponentDuration01 = 0;
};

}  // namespace client
