// Where the rules read the players' commands. Most act whoever sent them; passing the turn, the
// booster cheat and hiding the skip button only from the active player, while the match waits for
// that player. New patterns wait until that player can act.
#pragma once

#include "simulation/schema/commands.h"
#include "simulation/schema/frame.h"

namespace simulation {

class DeterministicCommandSystem : public UpdateSystem {
  void Update(Frame& f) override;
  static void ExecuteFromAnyone(Frame& f, const lockstep::SimulationCommand& command, int seat);
  static void ExecuteFromActivePlayer(Frame& f, const lockstep::SimulationCommand& command,
                                      PlayerHandle player);
  static void ReplacePendingPatterns(Frame& f);
  static void HandleConcedeCommand(Frame& f, int player);
  static void HandlePassTurn(Frame& f, PlayerHandle player);
  static void HandleBoosterCheat(Frame& f) { f.ActivePlayer().ChargeBooster(f, 100, true); }
};

}  // namespace simulation
