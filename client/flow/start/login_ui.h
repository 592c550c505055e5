#pragma once

#include "client/names.h"
#include "client/online/identity/login_state.h"
#include "engine/scene/component.h"
#include "engine/ui/canvas_group.h"

namespace client {

// Tells on the loading screen whether the player is being signed in, or has to wait for it.
class LoginUI : public Component {
 public:
  void LoginStateChange(LoginState state);
  void CrossFade(float mainAlpha);
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  float CrossFadeDuration = 0.2f;
  Ref<CanvasGroup> Main;  // while nobody is signed in
  Ref<CanvasGroup> Busy;

  friend FIELDS_OF(LoginUI, Component, CrossFadeDuration, Main, Busy)
};

}  // namespace client
