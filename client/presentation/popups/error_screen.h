#pragma once

#include <optional>
#include <string>

#include "client/presentation/screens/managed_screen.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"

namespace client {

// Says what went wrong. Its button closes it; or else the app restarts, with the button or without.
class ErrorScreen : public ManagedScreen {
 public:
  struct Properties {
    std::string Message;
    std::optional<std::string> ButtonText;  // none: as the template says
    bool Restart = true;
  };

  void SetUserObject(const std::any& userObject) override;
  void OnClick();
  static void Describe(engine::Type<ErrorScreen>& type);

 private:
  Ref<Label> MessageLabel, AcceptButtonLabel;
  float secondsBeforeRestart = 1;
  std::optional<Properties> props;

  friend FIELDS_OF(ErrorScreen, ManagedScreen, MessageLabel, AcceptButtonLabel,
                   secondsBeforeRestart)
};

}  // namespace client
