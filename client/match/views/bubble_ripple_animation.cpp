#include "client/match/views/bubble_ripple_animation.h"

#include "engine/tween/motions.h"

namespace client {

void BubbleRippleAnimation::Initialize(BubblePrefab& bubble, const RippleAnimationInfo& info,
                                       Vector3 origin) {
  Dispose();  // before anything is measured: it may be on its way
  const Vector3 way = bubble.Object().WorldPosition() - origin;
  const float distance = way.Length();
  const Vector3 direction = distance > 0.00001f ? way / distance : Vector3{};
  tween = MoveBy(bubble.Object(), direction * info.Movement, info.Duration)
              .SetEase(info.Ease)
              .SetLoops(2, Loop::Yoyo);
  tween.Pause();
  Delay = std::max(0.0f, info.Delay * distance - info.FlatDelayReduction);
}

// Back to its place, or it would stay beside its cell.
void BubbleRippleAnimation::Dispose() {
  tween.Rewind();
  SyncedTweenAnimation::Dispose();
}

}  // namespace client
