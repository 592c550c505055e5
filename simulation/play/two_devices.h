// A match on two devices in one process, a seat on each, over the same session code that real
// matches use. Both hear from the relay late, so they play on guesses and take them back. After
// every tick their verified frames are compared.
#pragma once

#include <functional>

#include "simulation/play/match_setup.h"
#include "simulation/schema/frame.h"

namespace simulation {

struct TwoDevicesResult {
  int32_t Rollbacks = 0;  // of both
};

// Plays to the end, or `mostTicks` far. `onVerified` gets each verified frame of the first device.
// Throws when the devices differ, naming tick and fields.
TwoDevicesResult PlayOnTwoDevices(std::shared_ptr<const lockstep::AssetDirectory> assets,
                                  const MatchSetup& setup, int32_t lateTicks, int32_t mostTicks,
                                  const std::function<void(const Frame&)>& onVerified);

}  // namespace simulation
