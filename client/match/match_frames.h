// The frames of the match that runs, for whoever looks at it from picture to picture. Read them at
// once, never keep them.
//
//   const simulation::Frame* f = PredictedFrame();
//   if (!f) return;                                        // no match runs
#pragma once

#include "simulation/schema/frame.h"

namespace client {

simulation::Frame* PredictedFrame();  // what is shown
simulation::Frame* VerifiedFrame();   // what is never taken back

}  // namespace client
