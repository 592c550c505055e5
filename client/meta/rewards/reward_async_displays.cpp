/*
 * Opens the screen that fits each kind of reward display. Each StartSequence passes finish() on as
 * the callback that ends the display, and keeps the screen it opened in `screen`. The popup and
 * some booster unlocks share the Rewards screen, the league has its own, and the rest go through
 * RewardUtils::ShowUnlockScreen.
 */
#include "client/meta/rewards/reward_async_displays.h"

#include "client/core/services/service_locator.h"
#include "client/meta/leagues/league_promotion_screen.h"
#include "client/meta/rewards/managed_rewards_screen.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "protocol/trophy_road.h"

namespace client {
namespace {

ManagedScreen* ShowRewardsScreen(const RewardList& rewards, std::function<void()> finish) {
  return ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::Rewards,
      ManagedRewardsScreen::Properties{
          rewards, [finish = std::move(finish)] {
            const auto call = finish;  // hiding may end this very function
            ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Rewards);
            call();
          }});
}

// Points into the claimable, which must outlive the result; null means there is no claimable.
const RewardList* RewardsOf(const std::optional<Claimable>& claimable) {
  return claimable ? &claimable->Rewards : nullptr;
}

}  // namespace

void RewardsPopupAsyncDisplay::StartSequence() { screen = ShowRewardsScreen(rewards, finish()); }

void UnlockBoosterAsyncDisplay::StartSequence() {
  // A reward that carries no Unlock goes to the Rewards screen as a list of one.
  screen = boosterUnlockReward->Unlock
               ? RewardUtils::ShowUnlockScreen(*boosterUnlockReward, finish())
               : ShowRewardsScreen({boosterUnlockReward}, finish());
}

void LeaguePromotionAsyncDisplay::StartSequence() {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  const auto road = modules ? modules->TrophyRoad : nullptr;
  // Without a road, a season or a league no screen can be filled, so the display ends here without
  // one.
  if (!road || !road->ActiveSeason || !road->ActiveSeason->League) return Finish();
  const SeasonState& season = *road->ActiveSeason;
  const std::optional<Claimable>& reward = season.League->EndOfSeasonReward;
  // The last field compares this league's end-of-season rewards with the next one's; null stands
  // for a missing claimable or, on the second side, a missing next league.
  screen = ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::LeaguePromotion,
      LeaguePromotionScreen::Properties{
          .Claimable = reward,
          .LeagueData = *season.League,
          .SeasonState = season,
          .OnHide = finish(),
          .Trophies = road->Progress(),
          .NextLeagueRewards = RewardUtils::GetRewardDifference(
              RewardsOf(reward),
              season.NextLeague ? RewardsOf(season.NextLeague->EndOfSeasonReward) : nullptr)});
}

void UnlockGameElementAsyncDisplay::StartSequence() {
  screen = RewardUtils::ShowUnlockScreen(*reward, finish());
}

void TitleAsyncDisplay::StartSequence() {
  // The id is copied into the callback, so equipping the title doesn't need this display to be
  // alive.
  screen = RewardUtils::ShowUnlockScreen(
      *reward, finish(), [id = reward->TitleID](std::function<void(bool)> callback) {
        EquipTitle(id, std::move(callback));
      });
}

void TitleAsyncDisplay::EquipTitle(const std::string& titleId, std::function<void(bool)> callback) {
  IDynamicGameData& data = ServiceLocator::DynamicGameData();
  // Name and title go out in one update, so the current name is sent along, or an empty one
  // without user data.
  const auto user = data.UserData();
  data.UpdatePlayerProfile(
      {{ProfileKey::DisplayName, user ? user->displayName : ""}, {ProfileKey::Title, titleId}},
      std::move(callback));
}

}  // namespace client
