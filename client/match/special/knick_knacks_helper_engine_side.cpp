#include "client/match/special/knick_knacks_helper_engine_side.h"

#include "client/match/match_views.h"
#include "simulation/schema/config/game_config_data.h"

namespace client {

std::vector<simulation::AssetRefBaseKnickKnackConfig>
KnickKnacksHelperEngineSide::GetKnickKnackConfigs(const simulation::GameConfig& gameConfig) {
  const auto* shared =
      MatchAssets()->Find<simulation::BasicGameConfig>(gameConfig.BasicGameConfig.Id);
  return gameConfig.OverrideDefaultKnickKnacks || !shared
             ? gameConfig.KnickKnacksConfigs
             : shared->Config.DefaultKnickKnacksConfigs;
}

}  // namespace client
