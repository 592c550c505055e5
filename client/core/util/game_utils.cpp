/*
 * Tells from the verified frame of the default runner whether a match is going on; a missing
 * runner, simulation or verified frame counts as no match.
 */
#include "client/core/util/game_utils.h"

#include "lockstep/session/match_runner.h"
#include "simulation/schema/frame.h"

namespace client {

bool GameUtils::IsGameRunningAndNotEnded() {
  const lockstep::MatchRunner* runner = lockstep::MatchRunner::Default();
  if (!runner || !runner->Simulation()) return false;
  const lockstep::FrameCore* frame = runner->Simulation()->VerifiedFrame();
  return frame && static_cast<const simulation::Frame*>(frame)->Global().GameState !=
                      simulation::GameState::Ended;
}

}  // namespace client
