// What the current season is about: its league, what its end brings, and what the next league adds.
#pragma once

#include <functional>
#include <optional>

#include "client/meta/leagues/league_rank_view.h"
#include "client/meta/leagues/league_view.h"
#include "client/meta/rewards/rewards_view_container_layout.h"
#include "client/meta/seasons/season_timer_view.h"
#include "client/meta/trophy_road/season_name_view.h"
#include "client/meta/trophy_road/trophies_amount_view.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

// Takes a snapshot of the season through SetUserObject, which must come before Show. Changed data
// needs another SetUserObject and another Show.
class SeasonInfoScreen : public ManagedScreen {
 public:
  // Copied as a whole into props. The button that opens this screen keeps a set of its own.
  struct Properties {
    protocol::LeagueData LeagueData;
    protocol::SeasonState SeasonState;
    // If it is missing, the season's rewards are shown as an empty list.
    std::optional<protocol::Claimable> Claimable;
    RewardList NextLeagueRewards;
    // Handed to its view even when empty, so that view has to deal with a missing number.
    std::optional<int> NextLeagueTrophies;
    // May be empty; it is called on each Hide once properties are there.
    std::function<void()> OnHide;
  };

  void Show(bool instant = false, Action onComplete = {}) override;
  void Hide(Action onComplete = {}, bool instant = false) override;
  void SetUserObject(const std::any& userObject) override;

 private:
  // Empty until a matching record arrives. Hide copes with that, Show throws.
  std::optional<Properties> props;
  Ref<LeagueView> leagueView;
  Ref<LeagueRankView> rankView;
  Ref<SeasonTimerView> seasonTimer;
  Ref<TrophiesAmountView> trophiesAmountView;
  Ref<SeasonNameView> seasonNameView;
  Ref<RewardsViewContainerLayout> rewardsView;
  // The next league has views of its own, so both reward lists and both trophy amounts are visible
  // together.
  Ref<RewardsViewContainerLayout> nextLeagueRewardsView;
  Ref<TrophiesAmountView> nextLeagueTrophiesView;

  friend FIELDS_OF(SeasonInfoScreen, ManagedScreen, leagueView, rankView, seasonTimer,
                   trophiesAmountView, seasonNameView, rewardsView, nextLeagueRewardsView,
                   nextLeagueTrophiesView)
};

}  // namespace client
