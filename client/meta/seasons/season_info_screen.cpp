/*
 * Shows the running season beside what the next league offers, from properties set before Show.
 * Unlike the season's end screen it has no animation of its own and reports back from Hide.
 */
#include "client/meta/seasons/season_info_screen.h"

#include "client/presentation/screens/user_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SeasonInfoScreen)

void SeasonInfoScreen::SetUserObject(const std::any& userObject) {
  if (const auto* given = RecordOf<Properties>(userObject)) props = *given;
}

void SeasonInfoScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  // Throws if no properties were given.
  const SeasonState& season = props.value().SeasonState;
  leagueView->Set(props->LeagueData.Id, false);
  seasonNameView->Set(season.Name);
  rankView->Set(season.GetRank());
  trophiesAmountView->Set(season.Trophies);
  seasonTimer->Set(season.EndDate, props->LeagueData);
  // Works on a merged clone, so the rewards in props stay as they were given.
  rewardsView->Init(props->Claimable ? RewardUtils::GetMergedRewardsClone(props->Claimable->Rewards)
                                     : RewardList(),
                    false);
  nextLeagueRewardsView->Init(props->NextLeagueRewards, false);
  nextLeagueTrophiesView->Set(props->NextLeagueTrophies);
}

void SeasonInfoScreen::Hide(Action onComplete, bool instant) {
  ManagedScreen::Hide(std::move(onComplete), instant);
  // Called after the base class has been told to hide; SeasonStartScreen does it the other way
  // round.
  if (props && props->OnHide) props->OnHide();
}

}  // namespace client
