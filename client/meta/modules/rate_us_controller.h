#pragma once

#include "client/meta/modules/base_module_controller.h"
#include "protocol/module_data.h"

namespace client {

// Asks for a review when the backend wants one: at a friendly moment, right after the next rewards.
class RateUsController : public BaseModuleController<RateUsConfigProtocol, RateUsStateProtocol> {
 public:
  void Dispose() override;
  Task<> PreloadAssets() override { return {}; }
  void OnStateSet() override;

 private:
  void DisplayRateUs();

  bool isArmed = false;
};

}  // namespace client
