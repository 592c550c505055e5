#include "client/match/special/knick_knacks_helper_engine_side.h"

#include "base/error.h"
#include "client/match/match_views.h"
#include "simulation/schema/config/game_config_data.h"

namespace client {

std::vector<simulation::AssetRefBaseKnickKnackConfig>
KnickKnacksHelperEngineSide::GetKnickKnackConfigs(const simulation::GameConfig& gameConfig) {
  if (gameConfig.OverrideDefaultKnickKnacks) return gameConfig.KnickKnacksConfigs;
  const auto* shared =
      MatchAssets()->Find<simulation::BasicGameConfig>(gameConfig.BasicGameConfig.Id);
  if (!shared) throw base::Error(gameConfig.Name + " names no common settings");
  return shared->Config.DefaultKnickKnacksConfigs;
}

}  // namespace client
