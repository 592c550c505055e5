// The player has reached a new league.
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

// Gets its data through SetUserObject, which has to come before Show; Hide and HideScreen also
// cope without it.
class LeaguePromotionScreen : public ManagedScreen {
 public:
  struct Properties {
    // None, or one without rewards, means that HideScreen claims nothing and only closes.
    std::optional<protocol::Claimable> Claimable;
    protocol::LeagueData LeagueData;
    protocol::SeasonState SeasonState;
    // Called on each Hide, not only when the button asked for it; may be empty.
    std::function<void()> OnHide;
    int Trophies = 0;
    // Only shown: HideScreen claims from Claimable alone.
    RewardList NextLeagueRewards;
  };

  void Show(bool instant = false, Action onComplete = {}) override;
  void Hide(Action onComplete = {}, bool instant = false) override;
  void SetUserObject(const std::any& userObject) override;

  // What its button does: claims what there is, and goes without waiting for the answer.
  void HideScreen();
  static void Describe(engine::Type<LeaguePromotionScreen>& type);

 private:
  // Empty until the first Properties record comes. Hide doesn't clear it, so a later Show without
  // a new record shows the same data.
  std::optional<Properties> props;
  Ref<LeagueView> leagueView;
  Ref<LeagueRankView> rankView;
  Ref<RewardsViewContainerLayout> rewardsView;
  Ref<RewardsViewContainerLayout> nextLeagueRewardsView;
  Ref<SeasonTimerView> seasonTimer;
  Ref<TrophiesAmountView> trophiesAmountView;
  Ref<SeasonNameView> seasonNameView;

  // props isn't among these fields, as it arrives at run time through SetUserObject.
  friend FIELDS_OF(LeaguePromotionScreen, ManagedScreen, leagueView, rankView, rewardsView,
                   nextLeagueRewardsView, seasonTimer, trophiesAmountView, seasonNameView)
};

}  // namespace client
