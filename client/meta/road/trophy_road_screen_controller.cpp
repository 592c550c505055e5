/*
 * Decides whether boosters can be chosen by looking at the current module data on each call, so
 * the answer follows the data without a stored flag to update.
 */
#include "client/meta/road/trophy_road_screen_controller.h"

#include "client/core/services/service_locator.h"
#include "client/flow/carousel/selected_booster_preview.h"
#include "client/meta/game_modes/game_mods_config.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"
#include "protocol/trophy_road.h"

namespace client {

REGISTER_TYPE(TrophyRoadScreenController)

bool TrophyRoadScreenController::IsLocked() {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  // The modules are tested first, because they may be null themselves.
  return !modules || !modules->TrophyRoad;
}

}  // namespace client
