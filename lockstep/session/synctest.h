// Finds what isn't in the frame but ought to be: after every tick it goes back some ticks, runs them
// again, and compares. A match that keeps something in a system or a static variable then comes out
// different, and the fields that differ say where.
//
// Any match runs in it: LockstepSettings::SyncTestDepth.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "lockstep/frame/frame_core.h"
#include "lockstep/session/tick_input.h"

namespace lockstep {

class SyncTest {
 public:
  SyncTest(const FrameCore& first, int32_t depth);

  // To be told of each tick, with the frame behind it. Gives the differences, or nothing.
  std::string Check(const FrameCore& f, const TickInput& tick);

 private:
  struct Kept {
    std::unique_ptr<FrameCore> Frame;  // behind the tick
    TickInput Tick;
  };
  std::vector<Kept> kept;  // round and round
  std::unique_ptr<FrameCore> again;
};

}  // namespace lockstep
