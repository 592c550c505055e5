/*
 * Answers who plays at this device, who is a bot and who has the turn. Whether a player is local
 * comes from the default runner, while the bot flag and the active player come from the frame
 * passed in. The two must therefore belong to the same match.
 */
#include "client/match/player_utils.h"

#include "lockstep/session/match_runner.h"
#include "protocol/player_name.h"
#include "simulation/schema/frame.h"

namespace client {

// Also false without a runner or a simulation. It doesn't ask whether the runner is running.
bool PlayerUtils::IsPlayerLocal(lockstep::PlayerHandle player) {
  const lockstep::MatchRunner* runner = lockstep::MatchRunner::Default();
  return runner && runner->Simulation() && runner->Simulation()->PlayerIsLocal(player);
}

// A record without a name gives an empty one. Only names from other devices go through
// NameToShow().
std::string PlayerUtils::NameOf(lockstep::PlayerHandle player,
                                const simulation::RuntimePlayer& record) {
  const std::string name = record.PlayerName.value_or("");
  return IsPlayerLocal(player) ? name : protocol::NameToShow(name);
}

bool PlayerUtils::IsPlayerLocalHuman(const simulation::Frame& frame,
                                     lockstep::PlayerHandle player) {
  return IsPlayerLocal(player) && !frame.Global().Players[player.Seat()].IsBot;
}

bool PlayerUtils::IsActivePlayerLocal(const simulation::Frame& frame) {
  return IsPlayerLocal(frame.Global().Player);
}

bool PlayerUtils::IsActivePlayerLocalHuman(const simulation::Frame& frame) {
  return frame.HasActivePlayer() && IsPlayerLocalHuman(frame, frame.Global().Player);
}

bool PlayerUtils::IsActivePlayerABot(const simulation::Frame& frame) {
  return frame.HasActivePlayer() && frame.ActivePlayer().IsBot;
}

bool PlayerUtils::IsLocalBubbleArmed(const simulation::Frame& frame) {
  return frame.Global().PlayerSelectionState.SlingState.IsLoaded;
}

// Only seat 0 is tested, so seat 1 is also the answer when no person is local.
lockstep::PlayerHandle PlayerUtils::GetLocalHumanPlayerRef(const simulation::Frame& frame) {
  const lockstep::PlayerHandle first = lockstep::PlayerHandle::OfSeat(0);
  return IsPlayerLocalHuman(frame, first) ? first : lockstep::PlayerHandle::OfSeat(1);
}

// Counts on exactly two seats: 1 - 0 gives 1, and 1 - 1 gives 0.
lockstep::PlayerHandle PlayerUtils::GetOpponentPlayerRef(const simulation::Frame& frame) {
  return lockstep::PlayerHandle::OfSeat(1 - GetLocalHumanPlayerRef(frame).Seat());
}

}  // namespace client
