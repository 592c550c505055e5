/*
 * Ties an element to one transition, either authored or added by type, and passes Show and Hide on
 * to it. Setup runs once, on creation or at the first Show, whichever comes first.
 */
#include "client/presentation/transitions/transitionable.h"

#include "client/presentation/transitions/fade_transition.h"
#include "client/presentation/transitions/pop_transition.h"
#include "client/presentation/transitions/slide_transition.h"
#include "engine/scene/type.h"

namespace client {

namespace {

TransitionBase* AddTransition(SceneObject& object, TransitionType type) {
  switch (type) {
    case TransitionType::Slide:
      return &object.Add<SlideTransition>();
    case TransitionType::Pop:
      return &object.Add<PopTransition>();
    case TransitionType::Fade:
      return &object.Add<FadeTransition>();
  }
  return nullptr;
}

}  // namespace

REGISTER_TYPE(Transitionable)
REGISTER_TYPE(UnmanagedTransitionable)

void Transitionable::InitTransition() {
  if (std::exchange(initialized, true)) return;
  if (!Transition) Transition = AddTransition(Object(), TransitionType);
  PositionTransition();
}

void Transitionable::PositionTransition() {
  // Applies the start state again too: a slide that was shown is hidden afterwards unless
  // isStartShown is set.
  if (Transition) Transition->Initialize(Duration, EaseIn, EaseOut, isStartShown);
}

void Transitionable::Show(bool instant, Action onComplete) {
  InitTransition();
  // Raised even if the element is shown already and In does nothing.
  OnShowTransitionStart.Raise();
  if (Transition) Transition->In(instant, std::move(onComplete));
}

void Transitionable::Hide(Action onComplete, bool instant) {
  OnHideTransitionStart.Raise();
  if (Transition) Transition->Out(instant, std::move(onComplete));
}

void UnmanagedTransitionable::OnCreated() {
  // Has to precede InitTransition, which hands the flag on only once.
  isStartShown = IsStartShown;
  InitTransition();
}

}  // namespace client
