/*
 * Before it is shown, the screen fills its view from the trophy road in the game data; without a
 * view or such data it is shown as it is.
 */
#include "client/meta/trophy_road/trophy_road_main_menu_screen.h"

#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TrophyRoadMainMenuScreen)

void TrophyRoadMainMenuScreen::Show(bool instant, Action onComplete) {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  if (trophyRoadView && modules && modules->TrophyRoad)
    trophyRoadView->UpdateData(*modules->TrophyRoad);
  ManagedScreen::Show(instant, std::move(onComplete));
}

}  // namespace client
