// How a volume between 0 and 1, as players set it, becomes the level of a mixer.
#pragma once

#include <cmath>

namespace client {

struct AudioUtils {
  static float LinearToDecibel(float linear) {
    return linear == 0 ? -80.0f : 30 * std::log10(linear);
  }
};

}  // namespace client
