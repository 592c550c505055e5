#include "client/match/match_frames.h"

#include "lockstep/session/match_runner.h"

namespace client {
namespace {

const lockstep::MatchSimulation* RunningMatch() {
  const lockstep::MatchRunner* runner = lockstep::MatchRunner::Default();
  return runner && runner->IsRunning() ? runner->Simulation() : nullptr;
}

}  // namespace

simulation::Frame* PredictedFrame() {
  const lockstep::MatchSimulation* match = RunningMatch();
  return match ? static_cast<simulation::Frame*>(match->PredictedFrame()) : nullptr;
}

simulation::Frame* VerifiedFrame() {
  const lockstep::MatchSimulation* match = RunningMatch();
  return match ? static_cast<simulation::Frame*>(match->VerifiedFrame()) : nullptr;
}

}  // namespace client
