#pragma once

#include "client/hud/launcher/i_two_step_confirmation_service.h"

namespace client {

class BubbleSet;

class TwoStepConfirmationService : public ITwoStepConfirmationService {
 public:
  explicit TwoStepConfirmationService(BubbleSet&) {}

  void Activate() override {}
  void UpdateButtonsState(TwoStepEnabledButtons) override {}
  void DismissTwoStepConfirmationPopup() override {}
  void ShowTwoStepConfirmationPopup(Callback, Vector3, std::string, TwoStepEnabledButtons,
                                    BubbleType) override {}
};

}  // namespace client
