#pragma once

#include <cstdint>

#include "base/fields.h"

namespace client {

// How a match ended for the player at this device.
enum class GameOverResolutionType : int32_t { Defeat, Victory, Draw };
ENUM_NAMES(GameOverResolutionType, Defeat, Victory, Draw)

}  // namespace client
