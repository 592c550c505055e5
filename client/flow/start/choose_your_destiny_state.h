#pragma once

#include "client/core/fsm/async_state.h"
#include "client/core/logging/brackwenlog.h"

namespace client {

// Where developers choose the backend.
class ChooseYourDestinyState : public AsyncState {
 public:
  void Enter() override { Brackwenlog::LogError("The choice of a backend isn't built yet"); }
};

}  // namespace client
