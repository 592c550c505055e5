#include "client/presentation/transitions/transitionable.h"

#include "client/presentation/transitions/fade_transition.h"
#include "client/presentation/transitions/pop_transition.h"
#include "client/presentation/transitions/slide_transition.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(Transitionable)
REGISTER_TYPE(UnmanagedTransitionable)

void Transitionable::InitTransition() {
  if (std::exchange(initialized, true)) return;
  if (!Transition) switch (TransitionType) {
      case client::TransitionType::Slide:
        Transition = Object().Add<SlideTransition>();
        break;
      case client::TransitionType::Pop:
        Transition = Object().Add<PopTransition>();
        break;
      case client::TransitionType::Fade:
        Transition = Object().Add<FadeTransition>();
        break;
    }
  PositionTransition();
}

void Transitionable::PositionTransition() {
  if (Transition) Transition->Initialize(Duration, EaseIn, EaseOut, isStartShown);
}

void Transitionable::Show(bool instant, Action onComplete) {
  InitTransition();
  OnShowTransitionStart.Raise();
  if (Transition) Transition->In(instant, std::move(onComplete));
}

void Transitionable::Hide(Action onComplete, bool instant) {
  OnHideTransitionStart.Raise();
  if (Transition) Transition->Out(instant, std::move(onComplete));
}

void UnmanagedTransitionable::OnCreated() {
  isStartShown = IsStartShown;
  InitTransition();
}

}  // namespace client
