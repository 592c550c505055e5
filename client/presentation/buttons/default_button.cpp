#include "client/presentation/buttons/default_button.h"

#include "client/core/util/generic_extensions.h"
#include "client/presentation/buttons/click_sound.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"
#include "engine/ui/input.h"

namespace client {

REGISTER_TYPE(DefaultButton)

void DefaultButton::Describe(Type<DefaultButton>& type) {
  type.Operation("SetText", &DefaultButton::SetText);
  type.Operation("SetLocked", &DefaultButton::SetLocked);
}

void DefaultButton::OnCreated() {
  Selectable::OnCreated();
  ManualClickSfx = Object().Find<SoundSource>();
}

void DefaultButton::OnDestroyed() {
  Selectable::OnDestroyed();
  KillTweens(&Object());
}

bool DefaultButton::accepts() const {
  if (Input::FingerCount() > 1 || !IsInteractable() || locked) return false;
  return !DebounceClicks || Time::Now() >= lastDebounce + static_cast<double>(DebounceDelay);
}

void DefaultButton::OnPointerClick(const PointerEvent&) {
  if (!accepts()) return;
  lastDebounce = Time::Now();
  if (AnimateClick) {
    KillTweens(&Object());
    Object().SetScale(One);
    PunchScale(Object(), One * Scale, ScaleDuration);
  }

  ClickAction.Raise();  // from here on the button may be inactive, or have ended

  if (Object().IsActiveInTree())
    GenericExtensions::ShortAnimationDelay(*this, [this] { ClickAnimationCompleteAction.Raise(); });
  if (PlaySfx) {
    if (ManualClickSfx)
      ManualClickSfx->Play();
    else
      PlayClickSound({.Debounce = false, .RandomPitch = true});
  }
  if (OneShot) locked = true;
}

}  // namespace client
