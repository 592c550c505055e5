/*
 * Passes states and the config of the trophy road on to the parts of the menu, and holds the
 * container for the league's bar. UpdateData hands one state to the league check, the season
 * button and the choice of boosters in turn. The bar takes another way: the controller picks its
 * prefab, has it made or cleared here, and then fills it directly.
 */
#include "client/meta/trophy_road/trophy_road_main_menu_view.h"

#include "client/core/logging/brackwenlog.h"
#include "client/core/util/generic_extensions.h"
#include "client/flow/carousel/boosters_selection.h"
#include "client/flow/menu/looking_for_opponent_view.h"
#include "client/meta/trophy_road/league_progress_view.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TrophyRoadMainMenuView)

namespace {

// The pointer looks into the given claimable and lasts no longer than that; null stands for no
// claimable.
const RewardList* RewardsOf(const std::optional<Claimable>& claimable) {
  return claimable ? &claimable->Rewards : nullptr;
}

bool HasLeague(const TrophyRoadStateProtocol& road) {
  return road.ActiveSeason && road.ActiveSeason->League;
}

}  // namespace

void TrophyRoadMainMenuView::UpdateData(const TrophyRoadStateProtocol& trophyRoadState) {
  UpdateLeagueData(trophyRoadState);
  UpdateLeagueInfoButton(trophyRoadState);
  UpdateBoosterSelection(trophyRoadState);
}

// Only reports a state without a season or league; nothing on the screen changes here.
void TrophyRoadMainMenuView::UpdateLeagueData(const TrophyRoadStateProtocol& trophyRoadState) {
  if (!HasLeague(trophyRoadState))
    Brackwenlog::LogError(LeagueRewardCastingLogMessage, {LeaguesLogTag});
}

void TrophyRoadMainMenuView::UpdateLeagueInfoButton(
    const TrophyRoadStateProtocol& trophyRoadState) {
  if (!HasLeague(trophyRoadState) || !seasonInfoButton) return;
  const SeasonState& season = *trophyRoadState.ActiveSeason;
  const std::optional<Claimable>& reward = season.League->EndOfSeasonReward;
  // In the starter league, or without a next one, there is nothing to compare with, so this stays
  // null.
  const RewardList* next = season.NextLeague && season.League->Type() != LeagueType::Starter
                               ? RewardsOf(season.NextLeague->EndOfSeasonReward)
                               : nullptr;
  seasonInfoButton->SetSeasonInfoProperties(
      {.LeagueData = *season.League,
       .SeasonState = season,
       .Claimable = reward,
       .NextLeagueRewards = RewardUtils::GetRewardDifference(RewardsOf(reward), next),
       .NextLeagueTrophies = trophyRoadState.GetTrophiesToNextLeague(trophyRoadState.Progress()),
       .OnHide = {}});
}

void TrophyRoadMainMenuView::UpdateBoosterSelection(
    const TrophyRoadStateProtocol& trophyRoadState) {
  if (boosterSelectionView) boosterSelectionView->Set(trophyRoadState);
}

void TrophyRoadMainMenuView::UpdateLfoTips(const TrophyRoadConfigProtocol& config) {
  if (lookingForOpponentView) lookingForOpponentView->UpdateTips(config.Tips);
}

LeagueProgressView& TrophyRoadMainMenuView::InitializeLeagueProgressView(
    const Asset<LeagueProgressView>& leagueProgressViewPrefab) {
  return Instantiate(leagueProgressViewPrefab, leagueProgressViewContainer);
}

// The new bar is only added to the container, so the old one has to be cleared first.
void TrophyRoadMainMenuView::ClearLeagueProgressViewContainer() {
  GenericExtensions::DestroyAllChildren(*leagueProgressViewContainer);
}

}  // namespace client
