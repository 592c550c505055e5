/*
 * Decides whether a tap counts, then bounces, raises the click, plans the delayed action, plays
 * the sound and locks if it is to work once. The last accepted tap is shared by all buttons, so
 * one that has just appeared can tell a tap meant for its predecessor; the debounce time belongs
 * to each button.
 */
#include "client/presentation/buttons/default_button.h"

#include "client/core/util/generic_extensions.h"
#include "client/presentation/buttons/click_sound.h"
#include "engine/device/screen.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/tween/motions.h"
#include "engine/ui/input.h"

namespace client {
namespace {

constexpr double DoubleTapSeconds = 0.3;
// On a screen 1000 wide, taps less than 80 apart count as one place.
constexpr float DoubleTapReach = 0.08f;  // of the screen's width

// The last one that any button took.
struct TakenTap {
  Ref<const DefaultButton> Button;
  Vector2 Place;
  double Time = std::numeric_limits<double>::lowest();
} lastTap;
// Keeps no tap or button beyond the engine's end.
const FrameHook shutdown(Phase::Shutdown, [] { lastTap = {}; });

bool IsMeantForAnother(const DefaultButton& button, Vector2 place) {
  const double seconds = Time::Now(Clock::Real) - lastTap.Time;
  // The same button is let through here: its own repeated taps are the matter of its delay.
  return &button != lastTap.Button.Get() && seconds < DoubleTapSeconds &&
         (place - lastTap.Place).Length() < Screen::Size().X * DoubleTapReach;
}

}  // namespace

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
  // The bounce must not go on with an object that is ending.
  KillTweens(&Object());
}

bool DefaultButton::accepts(Vector2 place) const {
  if (Input::FingerCount() > 1 || !IsInteractable() || locked) return false;
  if (IsMeantForAnother(*this, place)) return false;
  return !DebounceClicks || Time::Now() >= lastDebounce + static_cast<double>(DebounceDelay);
}

void DefaultButton::OnPointerClick(const PointerEvent& event) {
  if (!accepts(event.Position)) return;
  lastDebounce = Time::Now();
  // Noted before the listeners run, since one of them may put another button at this place.
  lastTap = {*this, event.Position, Time::Now(Clock::Real)};
  if (AnimateClick) {
    // A tap during a bounce starts it afresh from 1, so that bounces don't add up.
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
  // Comes after the listeners, so it overrides an unlocking by one of them.
  if (OneShot) locked = true;
}

}  // namespace client
