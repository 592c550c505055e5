// Somebody who presses everything: the input of a seat in matches that nobody plays. It follows
// from seed, seat and tick alone, and changes at most twice a second.
#pragma once

#include "simulation/schema/input.h"

namespace simulation {

Input RestlessInput(int32_t seed, int seat, int32_t tick);

}  // namespace simulation
