#pragma once

#include <optional>
#include <string>

#include "client/presentation/screens/managed_screen.h"

namespace client {

// Says what went wrong. Its button closes it, or restarts the app, which also comes by itself.
class ErrorScreen : public ManagedScreen {
 public:
  struct Properties {
    std::string Message;
    std::optional<std::string> ButtonText;  // none: the one of the template
    bool Restart = true;
  };

 private:
  friend FIELDS_OF(ErrorScreen, ManagedScreen)
};

}  // namespace client
