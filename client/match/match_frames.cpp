/*
 * Looks up the default runner's simulation anew at each call and hands out its predicted or
 * verified frame. All three functions give null without a runner, or while it isn't running.
 */
#include "client/match/match_frames.h"

#include "lockstep/session/match_runner.h"

namespace client {

lockstep::MatchSimulation* RunningMatch() {
  const lockstep::MatchRunner* runner = lockstep::MatchRunner::Default();
  return runner && runner->IsRunning() ? runner->Simulation() : nullptr;
}

simulation::Frame* PredictedFrame() {
  const lockstep::MatchSimulation* game = RunningMatch();
  return game ? &PredictedFrame(*game) : nullptr;
}

simulation::Frame* VerifiedFrame() {
  const lockstep::MatchSimulation* game = RunningMatch();
  return game ? &VerifiedFrame(*game) : nullptr;
}

}  // namespace client
