// A match: brings up its scene behind the face-off, has the host start it, and leads back to the
// menu when the host says that it has ended.
#pragma once

#include <memory>
#include <string>

#include "client/core/fsm/async_state.h"
#include "client/core/logging/brackwenlog.h"
#include "engine/scene/event.h"

namespace client {

struct GameStartData;

struct GameplayStateConfig {};
FIELDS(GameplayStateConfig)

class GameplayState : public AsyncState {
 public:
  // With what the player is to be told; empty when the match just ended.
  using GameEndedDelegate = engine::Event<std::string>;

  // `showVersus`: behind the transition that the start data name.
  GameplayState(std::shared_ptr<GameStartData>, bool /*showVersus*/) {}
  void Enter() override { Brackwenlog::LogError("Matches aren't built yet"); }
};

}  // namespace client
