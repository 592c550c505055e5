#pragma once

#include "client/flow/menu/booster_selection_screen_controller.h"

namespace client {

// The choice of boosters in the trophy road's menu. Without a road it is locked.
class TrophyRoadScreenController : public BoosterSelectionScreenController {
 public:
  bool IsLocked() override;

 private:
  friend FIELDS_OF(TrophyRoadScreenController, BoosterSelectionScreenController)
};

}  // namespace client
