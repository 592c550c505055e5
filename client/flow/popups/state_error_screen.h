#pragma once

#include "client/presentation/screens/managed_screen.h"

namespace client {

// Shown while a lost connection is being restored.
class StateErrorScreen : public ManagedScreen {
 public:
  struct Properties {
    bool AutoRestart = false;  // of the app, after a moment
  };

 private:
  friend FIELDS_OF(StateErrorScreen, ManagedScreen)
};

}  // namespace client
