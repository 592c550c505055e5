#pragma once

#include <functional>
#include <string>

#include "client/presentation/screens/managed_screen.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"

namespace client {

// A text that stays until the app ends.
class ForcedConfirmationPopup : public ManagedScreen {
 public:
  struct Properties {
    std::string Message;
    std::function<void()> Action;  // at each tap; the popup doesn't close itself
  };

  void SetUserObject(const std::any& userObject) override;
  void OnClick();
  static void Describe(engine::Type<ForcedConfirmationPopup>& type);

 private:
  Ref<engine::Label> Label;
  Properties properties;

  friend FIELDS_OF(ForcedConfirmationPopup, ManagedScreen, Label)
};

}  // namespace client
