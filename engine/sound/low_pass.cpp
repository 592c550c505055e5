#include "engine/sound/low_pass.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(LowPass)

// It falls by 12 decibels for each octave.
float HighsAbove(float cutoff) {
  return 1 / std::sqrt(1 + std::pow(5000 / std::max(cutoff, 10.0f), 4.0f));
}

}  // namespace engine
