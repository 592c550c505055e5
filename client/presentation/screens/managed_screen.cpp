/*
 * Adds to a plain transition what screens need: a place over the whole parent, a side to slide by,
 * and no input while they go. SlideShow and SlideHide store the side and then call Show or Hide,
 * which set the direction before the base class starts to move anything.
 */
#include "client/presentation/screens/managed_screen.h"

#include "client/core/logging/brackwenlog.h"
#include "client/presentation/transitions/slide_transition.h"
#include "engine/scene/type.h"
#include "engine/ui/pointer_receiver.h"

namespace client {

REGISTER_TYPE(ManagedScreen)

void ManagedScreen::OnCreated() {
  // First, since Transition is used below.
  Transitionable::OnCreated();
  rectTransform = dynamic_cast<UiObject*>(&Object());
  if (!rectTransform) throw base::Error("ManagedScreen must have RectTransform");
  ResetTransform();
  Transition->ResetToHidden();
}

void ManagedScreen::ResetTransform() {
  rectTransform->SetAnchoredPosition({});
  rectTransform->SetScale(One);
  rectTransform->SetSizeDelta({1, 1});
}

void ManagedScreen::Show(bool instant, Action onComplete) {
  HandleSlideDirection(true);
  Transitionable::Show(instant, std::move(onComplete));
}

void ManagedScreen::Hide(Action onComplete, bool instant) {
  // Before the movement starts, so a second tap on a leaving screen finds nothing.
  SetInteractable(false);
  HandleSlideDirection(false);
  Transitionable::Hide(std::move(onComplete), instant);
}

// It comes from the side to which the one before it doesn't go.
void ManagedScreen::HandleSlideDirection(bool isShowing) {
  if (TransitionType != client::TransitionType::Slide) return;
  auto* slide = dynamic_cast<SlideTransition*>(Transition.Get());
  if (!slide)
    throw base::Error(base::ErrorKind::InvalidCast,
                      Object().Name + " has no SlideTransition, but its TransitionType is Slide");
  // With isRight false, content moves left: the new screen comes from the right (true != false)
  // and the old one goes to the left (false != false). With isRight true, both sides swap.
  slide->SetDirection(isShowing != isRight ? SlideDirection::Right : SlideDirection::Left);
}

void ManagedScreen::SlideShow(bool isNewRight, bool instant, Action onComplete) {
  // Stays stored, so a later plain Show or Hide uses the same side.
  isRight = isNewRight;
  Show(instant, std::move(onComplete));
}

void ManagedScreen::SlideHide(bool isNewRight, Action onComplete, bool instant) {
  isRight = isNewRight;
  Hide(std::move(onComplete), instant);
}

void ManagedScreen::SetInteractable(bool isInteractable) {
  if (auto* receiver = Object().Find<PointerReceiver>())
    return receiver->SetEnabled(isInteractable);
  Brackwenlog::LogWarning("ManagedScreen " + Object().Name +
                          " can't modify interaction as it has no GraphicRaycaster");
}

}  // namespace client
