#pragma once

#include <vector>

#include "simulation/schema/config/game_config.h"

namespace client {

struct KnickKnacksHelperEngineSide {
  // Those that players bring into a match of that mode: its own, or what all modes share.
  static std::vector<simulation::AssetRefBaseKnickKnackConfig> GetKnickKnackConfigs(
      const simulation::GameConfig& gameConfig);
};

}  // namespace client
