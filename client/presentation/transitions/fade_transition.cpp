#include "client/presentation/transitions/fade_transition.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(FadeTransition)

// A screen may reset this before its own hook has run.
void FadeTransition::findGroup() {
  if (isReady) return;
  canvasGroup = Object().Find<CanvasGroup>();
  if (!canvasGroup) canvasGroup = Object().Add<CanvasGroup>();
  isReady = true;
}

void FadeTransition::takeTouches(bool takes) {
  if (!canvasGroup) return;
  canvasGroup->BlocksPointer = canvasGroup->IsInteractable = takes;
}

void FadeTransition::show(bool isShown) {
  findGroup();
  IsIn = isShown;
  if (canvasGroup) canvasGroup->SetAlpha(isShown ? 1 : 0);
  takeTouches(isShown);
}

void FadeTransition::ResetToHidden() { show(false); }
void FadeTransition::ResetToShown() { show(true); }

void FadeTransition::ToggleIsIn(bool instant) {
  if (!canvasGroup) return;
  IsIn = !IsIn;
  if (IsIn) canvasGroup->IsInteractable = true;  // else its buttons look disabled on the way in
  tween.Kill();
  tween = ending(FadeTo(*canvasGroup, IsIn ? 1 : 0, instant ? 0 : Duration),
                 [this] { takeTouches(IsIn); });
}

}  // namespace client
