/*
 * Shows the league that a player has reached, from a Properties record. SetUserObject must store
 * that record before Show, which hands each view its part of it. HideScreen claims the rewards and
 * asks the screen manager to hide the screen, while Hide tells the caller through OnHide.
 */
#include "client/meta/leagues/league_promotion_screen.h"

#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/screens/user_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LeaguePromotionScreen)

void LeaguePromotionScreen::Describe(engine::Type<LeaguePromotionScreen>& type) {
  type.Operation("HideScreen", &LeaguePromotionScreen::HideScreen);
}

void LeaguePromotionScreen::SetUserObject(const std::any& userObject) {
  // If no Properties come out of the object, the earlier props stay.
  if (const auto* given = RecordOf<Properties>(userObject)) props = *given;
}

void LeaguePromotionScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  // value() throws without props, so the lines below can use -> unchecked.
  const SeasonState& season = props.value().SeasonState;
  leagueView->Set(props->LeagueData.Id, false);
  seasonNameView->Set(season.Name);
  rankView->Set(season.GetRank());
  seasonTimer->Set(season.EndDate, props->LeagueData);
  trophiesAmountView->Set(props->Trophies);
  // The merged list is only for display; HideScreen claims the Claimable as it came.
  rewardsView->Init(props->Claimable ? RewardUtils::GetMergedRewardsClone(props->Claimable->Rewards)
                                     : RewardList(),
                    false);
  nextLeagueRewardsView->Init(props->NextLeagueRewards, false);
}

void LeaguePromotionScreen::Hide(Action onComplete, bool instant) {
  ManagedScreen::Hide(std::move(onComplete), instant);
  // OnHide runs as soon as the base Hide returns, while onComplete is left to the base.
  if (props && props->OnHide) props->OnHide();
}

void LeaguePromotionScreen::HideScreen() {
  if (props && props->Claimable && !props->Claimable->Rewards.empty())
    ServiceLocator::DynamicGameData().ClaimRewards(ClaimableList{*props->Claimable});
  ServiceLocator::ScreenManagerService().HideScreen(Type);
}

}  // namespace client
