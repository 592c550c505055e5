/*
 * Places a paused tween by the ticks of the match: Play notes the first tick and the whole
 * duration, and OnUpdate works out from the current tick how far along the tween should be.
 * Nothing is added up from frame to frame, so an earlier tick gives an earlier place.
 */
#include "client/match/views/synced_tween_animation.h"

#include "base/class_name.h"
#include "base/error.h"
#include "client/match/match_frames.h"
#include "lockstep/math/float_conversion.h"

namespace client {

float SyncedAnimationsHelper::CalculateTime01(int startFrame, int currentFrame, float duration) {
  const int elapsed = currentFrame - startFrame;
  const simulation::Frame* f = PredictedFrame();
  if (elapsed < 1 || !f) return 0;
  if (duration <= 0) return 1;
  return engine::Clamp01(lockstep::ToFloat(f->DeltaTime()) * static_cast<float>(elapsed) /
                         duration);
}

void SyncedTweenAnimation::Play(int currentFrameNumber) {
  if (!Tween().IsAlive())
    throw base::Error(base::ErrorKind::InvalidOperation,
                      "Tween must not be null on synced animation " + base::ClassName(*this) + ".");
  startFrame = currentFrameNumber;
  isPlaying = true;
  duration = Tween().Duration() + Delay;
  delayComponentDuration01 = duration > 0 ? Delay / duration : 0;
}

void SyncedTweenAnimation::OnUpdate(int currentFrameNumber) {
  if (!isPlaying) return;
  const float t = SyncedAnimationsHelper::CalculateTime01(startFrame, currentFrameNumber, duration);
  // With a delay of 0.5 s and a tween of 1.5 s, duration is 2 and the delay's share 0.25. At t =
  // 0.5 the tween goes to (0.5 - 0.25) * 2 = 0.5 s.
  if (t > delayComponentDuration01) Tween().GoTo((t - delayComponentDuration01) * duration);
  if (t >= 1) {
    OnAnimationFinished();
    isPlaying = false;
  }
}

void SyncedTweenAnimation::Dispose() {
  Tween().Kill();
  isPlaying = false;
}

}  // namespace client
