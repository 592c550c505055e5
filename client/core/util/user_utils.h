#pragma once

namespace client {

struct UserUtils {
  // Whether the player has yet to choose a name or a picture that there is.
  static bool IsMissingRequiredInfo();
};

}  // namespace client
