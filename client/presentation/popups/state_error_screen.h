#pragma once

#include "client/presentation/screens/managed_screen.h"
#include "engine/scene/type.h"

namespace client {

// Says that a lost connection is being restored, or that the match is over. Whoever waits no longer
// restarts the app.
class StateErrorScreen : public ManagedScreen {
 public:
  struct Properties {
    bool AutoRestart = false;  // nothing is left to wait for: restarts by itself, after a moment
  };

  void SetUserObject(const std::any& userObject) override;
  void OnClick() { Restart(); }
  static void Restart();
  static void Describe(engine::Type<StateErrorScreen>& type);

 private:
  float AutoRestartSeconds = 2;
  Ref<SceneObject> Restoring, Over;  // what it says, either way

  friend FIELDS_OF(StateErrorScreen, ManagedScreen, AutoRestartSeconds, Restoring, Over)
};

}  // namespace client
