// The systems of a match in the order in which they run each tick. The order is a rule of the game:
// input is made and used before the scheduler of the turn runs, the scheduler before the board
// reacts, the objective comes last.
#pragma once

#include <memory>
#include <vector>

#include "simulation/schema/setup_records.h"

namespace simulation {

struct SystemSetup {
  static std::vector<std::unique_ptr<lockstep::SystemCore>> CreateSystems(
      const RuntimeConfig& gameConfig, const lockstep::SimSettings& simulationConfig);
};

}  // namespace simulation
