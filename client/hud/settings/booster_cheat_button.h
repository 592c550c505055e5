#pragma once

#include "client/names.h"
#include "engine/scene/type.h"

namespace client {

// Charges the booster of who has the turn. It stands below DeveloperOptions.
class BoosterCheatButton : public Component {
 public:
  void OnClick();
  static void Describe(Type<BoosterCheatButton>& type);

 private:
  friend FIELDS_OF(BoosterCheatButton, Component)
};

}  // namespace client
