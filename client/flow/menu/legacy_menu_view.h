/*
 * Defines the two pages that the menu state switches between. The menu page only gives access to
 * its two parts and passes matchmaking news on to the booster selection, keeping no state of its
 * own.
 */
#pragma once

#include <string>
#include <vector>

#include "client/flow/menu/booster_selection_screen_controller.h"
#include "client/meta/trophy_road/trophy_road_main_menu_view.h"

namespace client {

// The menu page with the trophy road.
class LegacyMenuView : public Component {
 public:
  // The method has the same name as its type and hides it within the class, hence the client:: in
  // front. The reference must be set before the call, as it isn't checked.
  client::TrophyRoadMainMenuView& TrophyRoadMainMenuView() const { return *trophyRoadMainMenuView; }
  client::BoosterSelectionScreenController& BoosterSelectionScreenController() const {
    return *boosterSelectionScreenController;
  }

  void OnMatchFound() { boosterSelectionScreenController->OnMatchFound(); }
  void OnRevealMatchInfo(const std::vector<GameModDefinition>& mapGameMods) {
    boosterSelectionScreenController->OnRevealMatchInfo(mapGameMods);
  }
  void OnMatchError(const std::string& error) {
    boosterSelectionScreenController->OnMatchError(error);
  }

 private:
  Ref<client::TrophyRoadMainMenuView> trophyRoadMainMenuView;
  Ref<client::BoosterSelectionScreenController> boosterSelectionScreenController;

  friend FIELDS_OF(LegacyMenuView, Component, trophyRoadMainMenuView,
                   boosterSelectionScreenController)
};

// The store page. All of it is authored.
class LegacyStoreView : public Component {
 private:
  // Lists no fields, yet is still needed to describe the type.
  friend FIELDS_OF(LegacyStoreView, Component)
};

}  // namespace client
