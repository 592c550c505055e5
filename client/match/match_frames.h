// The frames of the match that runs, for whoever looks at it from picture to picture. Read them at
// once, never keep them.
//
//   const simulation::Frame* f = PredictedFrame();
//   if (!f) return;                                        // no match runs
//   const simulation::Frame& then = PredictedFrame(*e.Game);  // of the match that an event is from
#pragma once

#include "lockstep/session/match_simulation.h"
#include "simulation/schema/frame.h"

namespace client {

lockstep::MatchSimulation* RunningMatch();
simulation::Frame* PredictedFrame();  // what is shown
simulation::Frame* VerifiedFrame();   // what is never taken back

inline simulation::Frame& PredictedFrame(const lockstep::MatchSimulation& game) {
  return static_cast<simulation::Frame&>(*game.PredictedFrame());
}
inline simulation::Frame& VerifiedFrame(const lockstep::MatchSimulation& game) {
  return static_cast<simulation::Frame&>(*game.VerifiedFrame());
}

}  // namespace client
