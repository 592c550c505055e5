/*
 * Runs a fade of the group and a move of one part side by side in a sequence. ToggleIsIn turns
 * IsIn over first, so all that follows reads it as the goal, while the resets go straight to one
 * end. Both ways finish in OnAnimationComplete, which lets the group take touches just when it is
 * in.
 */
#include "client/presentation/transitions/fade_and_slide_transition.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(FadeAndSlideTransition)

void FadeAndSlideTransition::place(Vector2 position, bool isShown) {
  IsIn = isShown;
  rootAnimation->SetAnchoredPosition(position);
  canvasGroup->SetAlpha(isShown ? 1 : 0);
  OnAnimationComplete();
}

void FadeAndSlideTransition::ResetToHidden() { place(positionOutStart, false); }
void FadeAndSlideTransition::ResetToShown() { place(positionIn, true); }

void FadeAndSlideTransition::OnAnimationComplete() {
  canvasGroup->BlocksPointer = canvasGroup->IsInteractable = IsIn;
}

void FadeAndSlideTransition::ToggleIsIn(bool instant) {
  constexpr float FadeOvershoot = 1.5f;
  IsIn = !IsIn;
  if (IsIn) canvasGroup->IsInteractable = true;  // else its buttons look disabled on the way in
  mySequence.Kill();
  const float seconds = IsIn ? Duration : OutDuration;
  mySequence = Sequence::New(this);
  mySequence.Append(FadeTo(*canvasGroup, IsIn ? 1 : 0, seconds)
                        .SetEase(IsIn ? fadeEaseIn : fadeEaseOut, FadeOvershoot));
  mySequence.Join(
      MoveAnchoredTo(*rootAnimation, IsIn ? positionIn : positionOutEnd, seconds)
          .SetEase(IsIn ? slideEaseIn : slideEaseOut, IsIn ? overshootIn : overshootOut));
  // Has to be attached before Complete, which ends the sequence at once.
  ending(mySequence, [this] { OnAnimationComplete(); });
  if (instant) mySequence.Complete();
}

}  // namespace client
