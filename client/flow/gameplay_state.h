/*
 * A state for a match that ignores its arguments and only logs an error when it is entered.
 */
#pragma once

#include <memory>

#include "client/core/fsm/async_state.h"
#include "client/core/logging/brackwenlog.h"

namespace client {

struct GameStartData;

// A match.
class GameplayState : public AsyncState {
 public:
  GameplayState(std::shared_ptr<GameStartData>, bool /*showVersus*/) {}
  void Enter() override { Brackwenlog::LogError("Matches aren't built yet"); }
};

}  // namespace client
