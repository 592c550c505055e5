/*
 * Fades between two groups of the loading screen as login states arrive on the event bus.
 */
#include "client/flow/start/login_ui.h"

#include "client/core/events/event_bus.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(LoginUI)

void LoginUI::OnCreated() {
  EventBus::LoginStateChange.Add(this, &LoginUI::LoginStateChange);
  Busy->SetAlpha(0);
}
void LoginUI::OnDestroyed() { EventBus::LoginStateChange.Remove(this, &LoginUI::LoginStateChange); }

void LoginUI::LoginStateChange(LoginState state) {
  // Other states, LoggedIn among them, leave the screen as it is.
  if (state == LoginState::LoggingIn) CrossFade(0);
  if (state == LoginState::LoggedOut || state == LoginState::Error) CrossFade(1);
}

void LoginUI::CrossFade(float mainAlpha) {
  KillTweens(Main);
  // Main is switched on before it fades in, but off only after it has faded out, or the fade
  // wouldn't be seen.
  if (mainAlpha > 0) Main->Object().SetActive(true);
  FadeTo(*Main, mainAlpha, CrossFadeDuration).OnComplete([main = Main, mainAlpha] {
    if (mainAlpha == 0) main->Object().SetActive(false);
  });
  KillTweens(Busy);
  FadeTo(*Busy, 1 - mainAlpha, CrossFadeDuration);
}

}  // namespace client
