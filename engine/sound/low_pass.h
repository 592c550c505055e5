// Muffles the sound source on the same object while it is switched on.
#pragma once

#include "engine/scene/component.h"

namespace engine {

class LowPass : public Component {
 public:
  float Cutoff = 5000;  // in hertz

 private:
  friend FIELDS_OF(LowPass, Component, Cutoff)
};

// What a low-pass leaves of 5000 hertz, as a factor. Cards filter by this number, and several
// filters are one with their product.
float HighsAbove(float cutoff);

}  // namespace engine
