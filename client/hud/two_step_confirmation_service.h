/*
 * Implements the confirmation interface without any effect: Activate does nothing and the
 * constructor's argument isn't kept.
 */
#pragma once

#include "client/hud/i_two_step_confirmation_service.h"

namespace client {

class BubbleSet;

class TwoStepConfirmationService : public ITwoStepConfirmationService {
 public:
  explicit TwoStepConfirmationService(BubbleSet&) {}

  void Activate() override {}
};

}  // namespace client
