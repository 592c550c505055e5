// The client's handle on a running match: its frames, its players on this device, and the way to
// send something into it.
//
//   const FrameCore& now = *game.PredictedFrame();     // what is shown
//   if (game.PlayerIsLocal(player)) game.SendCommand(player.Seat(), PassTurnCommand{});
#pragma once

#include <cstddef>
#include <deque>
#include <memory>
#include <vector>

#include "lockstep/session/match_parameters.h"
#include "lockstep/session/rollback.h"
#include "lockstep/session/tick.h"

namespace lockstep {

class SyncTest;

class MatchSimulation {
 public:
  // The latest frames. Both can be read at any time between updates; don't keep them over one. What
  // must not be taken back is read from the verified one. With nothing predicted they are the same.
  FrameCore* PredictedFrame() const { return &rollback->Predicted(); }
  FrameCore* VerifiedFrame() const { return &rollback->Verified(); }
  const MatchContext& Context() const { return *context; }

  // The seats of this device's players, in their order.
  const std::vector<int>& GetLocalPlayers() const { return localPlayers; }
  bool PlayerIsLocal(PlayerHandle player) const;

  // Reaches the rules of all devices in the same tick. They get one command a seat and tick, so
  // several wait for their turn. Without a seat it comes from the first local player.
  void SendCommand(int seat, const SimulationCommand& command);
  void SendCommand(const SimulationCommand& command) { SendCommand(localPlayers[0], command); }
  // A local player's set-up record; at most 8,192 bytes.
  void SendPlayerData(int seat, const RuntimePlayerBase& record);

  std::vector<std::byte> SaveSnapshot() const;   // to go on from later: the verified frame
  std::vector<std::byte> SaveRecording() const;  // to run again: set-up and all verified ticks
  int32_t Rollbacks() const { return rollback->Rollbacks; }

  // ---- for the session
  MatchSimulation(const MatchParameters& parameters, std::vector<int> localPlayers);
  ~MatchSimulation();

  // Asks the client for a local player's input, and adds what waits to be sent.
  PlayerInput Poll(int seat);
  void Know(int32_t tick, int seat, const PlayerInput& input) { rollback->Know(tick, seat, input); }
  void Verify(TickInput& tick);
  void PredictTo(int32_t tick) { rollback->PredictTo(tick); }
  int32_t VerifiedTick() const { return rollback->VerifiedTick(); }
  // Views first, then events.
  void Deliver();
  void DropEvents() { rollback->Events.Clear(); }

 private:
  struct Outgoing {
    std::deque<std::vector<std::byte>> Commands;
    std::deque<std::vector<std::byte>> Records;
  };
  Outgoing& outgoingOf(int seat);

  MatchParameters parameters;
  std::unique_ptr<MatchContext> context;
  std::unique_ptr<Rollback> rollback;
  std::unique_ptr<SyncTest> syncTest;
  std::vector<int> localPlayers;
  std::array<Outgoing, MaxPlayers> outgoing;
  ToldRefusals toldRefusals;
};

}  // namespace lockstep
