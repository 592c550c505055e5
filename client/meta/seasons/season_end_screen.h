// A season has ended: its trophies drain away, and what they were good for pops up.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/meta/leagues/league_rank_view.h"
#include "client/meta/leagues/league_view.h"
#include "client/meta/rewards/rewards_view_container_layout.h"
#include "client/meta/trophy_road/season_name_view.h"
#include "client/meta/trophy_road/trophies_amount_view.h"
#include "client/presentation/screens/managed_screen.h"
#include "engine/sound/source.h"
#include "protocol/season.h"

namespace client {

// Expects its properties through SetUserObject, then Show, then HideScreen from the button.
class SeasonEndScreen : public ManagedScreen {
 public:
  // What the opener hands over. The types are written with their namespace because the members
  // bear the same names.
  struct Properties {
    // Missing if the season brought nothing to claim; the reward list is then empty.
    std::optional<protocol::Claimable> Claimable;
    protocol::LeagueData LeagueData;
    protocol::SeasonState SeasonState;
    // May be empty. HideScreen calls it, not Hide.
    std::function<void()> OnHideScreen;
  };

  void Show(bool instant = false, Action onComplete = {}) override;
  void SetUserObject(const std::any& userObject) override;

  // What its button does.
  void HideScreen();
  // May be called repeatedly: from the end of the animation, the button and the destruction.
  void StopSfx();

  // The looping source must not play on if the screen is destroyed in the middle of the animation.
  void OnDestroyed() override { StopSfx(); }
  static void Describe(engine::Type<SeasonEndScreen>& type);

 private:
  Task<> showTrophiesForRewards();

  // Empty until SetUserObject has received a matching record.
  std::optional<Properties> props;
  Ref<LeagueView> leagueView;
  Ref<LeagueRankView> rankView;
  Ref<RewardsViewContainerLayout> rewardsView;
  Ref<TrophiesAmountView> trophiesAmountView;
  Ref<SeasonNameView> seasonNameView;
  Ref<Label> buttonTitle;
  std::string rewardClaimButtonTitle = "Claim";
  std::string noRewardsButtonTitle = "OK";
  float extraDelayBeforeAnimation = 0.4f;  // seconds, like the next ones
  // The trophies' drain; it runs alongside the pops.
  float emptyTrophiesAnimDuration = 2;
  float rewardsShowAnimDuration = 1;
  float rewardsShowAnimDelay = 0.4f;
  // Kept so that HideScreen can stop it midway.
  Task<> trophiesForRewardsAnimationCoroutine;
  // Set while the trophies drain, null otherwise.
  Ref<SoundSource> currentPlayingSfx;

  friend FIELDS_OF(SeasonEndScreen, ManagedScreen, leagueView, rankView, rewardsView,
                   trophiesAmountView, seasonNameView, buttonTitle, rewardClaimButtonTitle,
                   noRewardsButtonTitle, extraDelayBeforeAnimation, emptyTrophiesAnimDuration,
                   rewardsShowAnimDuration, rewardsShowAnimDelay)
};

}  // namespace client
