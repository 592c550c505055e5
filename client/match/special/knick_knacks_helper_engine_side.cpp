/*
 * Looks up a mode's knick-knacks by handing the client's match assets to the simulation's own
 * KnickKnacksOf, so that both sides share one rule.
 */
#include "client/match/special/knick_knacks_helper_engine_side.h"

#include "client/match/match_views.h"
#include "simulation/play/match_setup.h"

namespace client {

std::vector<simulation::AssetRefBaseKnickKnackConfig>
KnickKnacksHelperEngineSide::GetKnickKnackConfigs(const simulation::GameConfig& gameConfig) {
  return simulation::KnickKnacksOf(*MatchAssets(), gameConfig);
}

}  // namespace client
