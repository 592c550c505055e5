#pragma once

#include "client/presentation/screens/managed_screen.h"

namespace client {

struct BoosterInfoPopupProperties {
  BoosterType Type = BoosterType::Exploder;
};

// What a booster's character does.
class BoosterInfoPopup : public ManagedScreen {
 private:
  friend FIELDS_OF(BoosterInfoPopup, ManagedScreen)
};

}  // namespace client
