// What parts of a match's picture tell each other; used like event_bus.h.
#pragma once

#include <cstdint>

#include "engine/math/vector.h"
#include "engine/scene/event.h"

namespace client {

struct GameEventBus {
  using Event = engine::Event<>;
  using ScoreEvent = engine::Event<uint32_t, engine::Vector3>;  // score, position

  static inline ScoreEvent ShowScore;
  static inline Event BoosterLoadedIntoLauncher;
};

}  // namespace client
