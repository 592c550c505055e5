#pragma once

namespace client {

struct GameUtils {
  // Whether there is a match that hasn't ended for certain.
  static bool IsGameRunningAndNotEnded();
};

}  // namespace client
