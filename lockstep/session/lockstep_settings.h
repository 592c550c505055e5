// How the ticks of a match run. All devices of a match have the same values.
#pragma once

#include <cstdint>
#include <functional>

namespace lockstep {

class FrameCore;

struct LockstepSettings {
  int32_t UpdateFPS = 60;       // ticks a second
  int32_t PlayerCount = 2;      // up to 6
  int32_t RollbackWindow = 60;  // ticks that a device may run ahead of the last verified one
  int32_t InputDelay = 0;       // ticks from asking for an input to the tick that gets it

  // Called after each verified tick; one update may run several.
  std::function<void(const FrameCore&)> OnVerified = {};

  // For finding faults: above 0, every verified tick is taken back that far and run again, and a
  // difference ends the match (synctest.h).
  int32_t SyncTestDepth = 0;
};

}  // namespace lockstep
