// The trophy road's part of the main menu: the league, the choice of boosters, the season. The
// trophy-road controller fills it with each new state.
#pragma once

#include "client/meta/seasons/show_season_info_button.h"
#include "protocol/trophy_road.h"

namespace client {

// Declarations are enough here, as the header only refers to these types; the .cpp includes them
// in full.
class BoostersSelection;
class LeagueProgressView;
namespace BoosterSelection {
class LookingForOpponentView;
}

class TrophyRoadMainMenuView : public Component {
 public:
  // Logged by UpdateLeagueData if either the active season or its league is missing.
  static constexpr const char* LeagueRewardCastingLogMessage =
      "Failed to update League Views. League Data is null in TrophyRoad ActiveSeason.";
  static constexpr const char* LeaguesLogTag = "Leagues";

  void UpdateData(const TrophyRoadStateProtocol& trophyRoadState);
  void UpdateLeagueData(const TrophyRoadStateProtocol& trophyRoadState);
  void UpdateLeagueInfoButton(const TrophyRoadStateProtocol& trophyRoadState);
  void UpdateBoosterSelection(const TrophyRoadStateProtocol& trophyRoadState);
  // Comes from the config and not from the state, so UpdateData doesn't cover it.
  void UpdateLfoTips(const TrophyRoadConfigProtocol& config);

  // The bar belongs to the container, and the caller gets a reference to fill it. That reference
  // must not be used after ClearLeagueProgressViewContainer.
  LeagueProgressView& InitializeLeagueProgressView(
      const Asset<LeagueProgressView>& leagueProgressViewPrefab);
  void ClearLeagueProgressViewContainer();

 private:
  // A part that isn't set is passed over by the updates; the container, however, must be set
  // before a bar is cleared.
  Ref<ShowSeasonInfoButton> seasonInfoButton;
  Ref<BoostersSelection> boosterSelectionView;
  Ref<UiObject> leagueProgressViewContainer;
  Ref<BoosterSelection::LookingForOpponentView> lookingForOpponentView;

  friend FIELDS_OF(TrophyRoadMainMenuView, Component, seasonInfoButton, boosterSelectionView,
                   leagueProgressViewContainer, lookingForOpponentView)
};

}  // namespace client
