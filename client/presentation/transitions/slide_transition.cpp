/*
 * Slides an element between its resting place and a spot one full width or height away. Initialize
 * measures the object, works out both ends and then lets the base class put it at the starting
 * one; ToggleIsIn animates from the current end to the other. SetDirection works out both ends
 * anew. Until the object has been measured, a reset only changes IsIn.
 */
#include "client/presentation/transitions/slide_transition.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(SlideTransition)

void SlideTransition::Initialize(float duration, const Curve& easeIn, const Curve& easeOut,
                                 bool isStartShown) {
  // Comes before the base's Initialize, whose reset already needs both positions.
  InitSlideTransform();
  TransitionBase::Initialize(duration, easeIn, easeOut, isStartShown);
}

void SlideTransition::InitSlideTransform() {
  InitTransform();
  ResetTransform();
  // Has to be set before SetDirection, which otherwise only stores the direction.
  isReady = true;
  SetDirection(direction);
  ResetToHidden();
}

void SlideTransition::InitTransform() {
  rectTransform = dynamic_cast<UiObject*>(&Object());
  if (!rectTransform) throw base::Error("SlideTransition must have a RectTransform");
  width = rectTransform->Size().X;
  height = rectTransform->Size().Y;
}

void SlideTransition::ResetTransform() {
  rectTransform->SetAnchoredPosition({});
  rectTransform->SetScale(One);
  rectTransform->SetSizeDelta({1, 1});
  positionIn = rectTransform->Position();
}

void SlideTransition::SetDirection(SlideDirection newDirection) {
  direction = newDirection;
  if (!isReady) return;
  ResetTransform();
  Vector3 way;
  switch (direction) {
    case SlideDirection::Left:
      way = {-width, 0};
      break;
    case SlideDirection::Right:
      way = {width, 0};
      break;
    case SlideDirection::Top:
      way = {0, height};
      break;
    case SlideDirection::Bottom:
      way = {0, -height};
      break;
    default:
      throw base::Error::OutOfRange("newDirection", base::NameOf(newDirection),
                                    "There is no such direction");
  }
  // An object 200 wide that rests at x 0 hides at x 200 for Right and at x -200 for Left.
  positionOut = positionIn + way;
  reset(IsIn);
}

void SlideTransition::ResetToHidden() {
  IsIn = false;
  if (rectTransform) rectTransform->SetPosition(positionOut);
}

void SlideTransition::ResetToShown() {
  IsIn = true;
  if (rectTransform) rectTransform->SetPosition(positionIn);
}

void SlideTransition::ToggleIsIn(bool instant) {
  if (!isReady) InitSlideTransform();
  KillTweens(rectTransform);
  // A movement that was cut short doesn't go on from where it stopped: the next one starts at the
  // full end.
  rectTransform->SetPosition(IsIn ? positionIn : positionOut);
  ending(MoveTo(*rectTransform, IsIn ? positionOut : positionIn, instant ? 0 : Duration)
             .SetEase(IsIn ? EaseOut : EaseIn));
  if (instant) CompleteTweens(rectTransform);
  IsIn = !IsIn;
}

}  // namespace client
