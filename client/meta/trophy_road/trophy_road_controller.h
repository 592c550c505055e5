// Takes in each new state of the trophy road: tells everybody by the game data, lets the menu show what
// was gained, and then runs the road: an ended season first, after it the claim of every milestone that
// was reached.
//
// The menu comes and goes, the controller stays. What a state brings while there is no menu waits for
// the next one.
#pragma once

#include <set>

#include "client/meta/model/reward_utils.h"
#include "client/meta/modules/base_module_controller.h"
#include "client/meta/seasons/season_change.h"
#include "client/meta/trophy_road/league_progress_view.h"
#include "client/meta/trophy_road/trophy_road_main_menu_view.h"

namespace client {

class TrophyRoadController
    : public BaseModuleController<TrophyRoadConfigProtocol, TrophyRoadStateProtocol> {
 public:
  TrophyRoadController();

  void SetProtocol(const ModuleProtocol& protocol) override;
  void Dispose() override;
  Task<> PreloadAssets() override { return {}; }
  void OnStateSet() override;

  using OnClaimed = std::function<void(const ClaimableList&)>;
  void ClaimRewards(const ClaimableList& claimables, OnClaimed onComplete);

  // The part of the road that the league's bar shows: from this league's milestone to the next one's.
  std::vector<MilestoneModel> FindLeagueMilestonesRange(int currentPoints) const;

 private:
  void OnScreenTransitionInStart(TrophyRoadMainMenuView& view);
  void OnScreenTransitionInComplete();
  void HandleSceneScreenTransitionHideCompleted();
  void onBarsChanged(bool areShown);
  void HandleTrophyScreenShown() { updateProgressThenRun(); }

  void UpdateViewsState();
  Task<> UpdateProgress();
  void updateProgressThenRun();
  void InitializeLeagueProgressView();
  bool hasNewSeason() const;

  void RunTrophyRoad();
  const SeasonState* nextEndedSeason();
  void TryClaimRoadRewards();
  void HandleRoadRewardClaimed(const ClaimableList& claimables);
  void ShowRewardsClaimedDisplay(const ClaimableList& claimables);

  // While a season change, a claim or its display is under way, the road isn't run again: the answer
  // to a claim brings a new state before the rest of the answer.
  void begin();
  bool end();  // whether a state came meanwhile
  void dropUnfinished();
  static void setInteractable(bool interactable);

  Ref<TrophyRoadMainMenuView> trophyRoadMainMenuView;
  Ref<LeagueProgressView> leagueProgressView;
  bool isTrophyScreenAnimating = false;
  std::shared_ptr<TrophyRoadStateProtocol> prevState;
  int lastSeenTrophies = -1;  // what the league's bar shows

  Owned<SeasonChange> seasonChange;
  std::set<std::string> seasonsWithoutRewards;  // those that were shown in this run
  std::string shownSeason;                      // by the league's bar
  bool isBusy = false;
  bool isAway = false;  // an opponent is looked for, or another screen has taken the bars away
  bool hasWaitingState = false;
  int menus = 0;  // so far: what began before the last one came is dropped
};

}  // namespace client
