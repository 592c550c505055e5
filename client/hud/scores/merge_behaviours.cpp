/*
 * Tweens that end the life of a flying score. One brings it to the meeting point, the other lets
 * it grow and fade; both destroy the object when they are through.
 */
#include "client/hud/scores/merge_behaviours.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(MergeMoveToTargetFlyingScoreBehaviour)
REGISTER_TYPE(PostMergeFadeOutFlyingScoreBehaviour)

void MergeMoveToTargetFlyingScoreBehaviour::Merge(float duration, Vector3 target,
                                                  std::function<void()> completion) {
  // Moves from earlier points may still run and would pull against this one.
  KillTweens(&Object());
  MoveToWorld(Object(), OnOwnPlane(target), duration)
      .SetEase(movementEase)
      .OnComplete([this, completion = std::move(completion)] {
        Object().Destroy();
        if (completion) completion();
      });
}

void PostMergeFadeOutFlyingScoreBehaviour::PlayPostMergeBehaviour() {
  Sequence fadeOut = Sequence::New(this);
  fadeOut.AppendGap(fadeOutDelay);
  fadeOut.Append(ScaleTo(*Pivot, Pivot->Scale() + One * fadeOutScale, fadeOutScaleDuration));
  fadeOut.Join(FadeTo(*canvasGroup, 0, fadeOutAlphaDuration));
  // By default at 0.3 + 1 = 1.3 seconds, when the score has become invisible.
  fadeOut.InsertCall(fadeOutDelay + fadeOutAlphaDuration, [this] { Object().Destroy(); });
}

}  // namespace client
