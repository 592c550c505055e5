// Prepares the match, and lets it begin once both players are there.
#pragma once

#include "lockstep/systems/player_data_signal.h"
#include "simulation/schema/frame.h"

namespace simulation {

class GameStartSystem : public UpdateSystem, public lockstep::PlayerDataSet<Frame> {
  void OnInit(Frame& f) override;
  void Update(Frame&) override {}
  // Comes again for a player who comes back.
  void OnPlayerDataSet(Frame& f, PlayerHandle player) override;
};

}  // namespace simulation
