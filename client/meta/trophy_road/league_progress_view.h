// How far the player has come within the league: a bar from the milestone that brought this league to
// that of the next one, with badges, markers and the trophies. It is made anew for each league.
//
//   view.InitializeByTrophies(milestones, 120);
//   view.SetSeason(season);
//   co_await view.AnimateProgress(150);          // trophies fly, then the bar fills
//   view.HandleRewardsClaimed();                 // what was reached has been claimed
#pragma once

#include <string>
#include <vector>

#include "client/meta/leagues/league_view.h"
#include "client/meta/seasons/season_timer_view.h"
#include "client/meta/trophy_road/league_progress_track.h"
#include "client/meta/trophy_road/progress_bar_view.h"
#include "client/meta/trophy_road/total_trophies_view.h"
#include "client/meta/trophy_road/trophy_reward_vfx.h"

namespace client {

class LeagueProgressView : public Component {
 public:
  // At least two milestones, by their thresholds: that of this league first, that of the next one
  // last.
  void InitializeByTrophies(std::vector<MilestoneModel> milestones, int currentTrophies);
  void SetSeason(const SeasonState& activeSeason);
  Task<> AnimateProgress(int currentTrophies);
  void HandleRewardsClaimed() { leagueProgressTrack->ConcludeAnticipationAnimations(); }

  // How full the bar is with so many trophies.
  float CalculateProgressPercent(int currentTrophies) const;
  float CalculateProgressPercentageForEvenDistribution(int currentPoints) const;

 private:
  Ref<LeagueProgressTrack> leagueProgressTrack;
  Ref<ProgressBarView> progressBar;
  Ref<TotalTrophiesView> totalTrophies;
  Ref<TrophyRewardVfx> trophyRewardVfx;
  Ref<LeagueView> currentLeagueView, nextLeagueView;
  Asset<LeagueViewDataById> leagueViewDataMap;
  Ref<Label> seasonText;  // these three may be missing
  Ref<SeasonTimerView> seasonTimerView;
  Ref<Label> rankText;
  std::string rankTextPrefix = "<sprite name=rank>";
  bool evenDistribution = true;  // else milestones stand as far apart as their trophies say
  Curve distributionCurve;
  std::vector<MilestoneModel> trackMilestones;

  friend FIELDS_OF(LeagueProgressView, Component, leagueProgressTrack, progressBar, totalTrophies,
                   trophyRewardVfx, currentLeagueView, nextLeagueView, leagueViewDataMap,
                   seasonText, seasonTimerView, rankText, rankTextPrefix, evenDistribution,
                   distributionCurve)
};

}  // namespace client
