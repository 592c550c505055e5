#pragma once

#include "client/presentation/buttons/default_button.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

// What the results have in common: a button that leads back to the menu, once the player has had
// the time to read.
class BaseGameOverScreen : public ManagedScreen {
 public:
  void SetUserObject(const std::any& userObject) override;
  void OnContinueRequested();

 private:
  Ref<DefaultButton> continueButton;
  float allowContinueAfter = 2;
  double timeStarted = 0;

  friend FIELDS_OF(BaseGameOverScreen, ManagedScreen, continueButton, allowContinueAfter)
};

}  // namespace client
