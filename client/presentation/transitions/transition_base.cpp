/*
 * Keeps the settings and the one pending completion of a transition, and guards In and Out so that
 * only a change of IsIn starts a movement.
 */
#include "client/presentation/transitions/transition_base.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TransitionBase)

void TransitionBase::Initialize(float duration, const Curve& easeIn, const Curve& easeOut,
                                bool isStartShown) {
  Duration = duration;
  EaseIn = easeIn;
  EaseOut = easeOut;
  reset(isStartShown);
}

void TransitionBase::In(bool instant, Action newOnComplete) {
  if (IsIn) return;
  // Stored before the movement, since an instant one may finish inside ToggleIsIn. It replaces
  // that of a movement still under way.
  onComplete = std::move(newOnComplete);
  ToggleIsIn(instant);
}

void TransitionBase::Out(bool instant, Action newOnComplete) {
  if (!IsIn) return;
  onComplete = std::move(newOnComplete);
  ToggleIsIn(instant);
}

Tween TransitionBase::ending(Tween tween, Action before) {
  // The Ref lets a tween that outlives its transition end without touching it.
  return tween.OnComplete([self = Ref<TransitionBase>(this), before = std::move(before)] {
    if (!self) return;
    if (before) before();
    // Taken out first: the call may start the next movement, with a completion of its own.
    if (const Action call = std::exchange(self->onComplete, {})) call();
  });
}

}  // namespace client
