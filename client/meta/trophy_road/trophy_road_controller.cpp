/*
 * Two streams of events meet here: states that come by SetProtocol and OnStateSet, and the coming
 * and going of the menu. Both lead to updateProgressThenRun, which lets the bar's animation end
 * and then calls RunTrophyRoad. A season change or a claim with its display keeps the road busy
 * between begin and end, and a state that comes meanwhile is only marked as waiting. Callbacks
 * hold a Ref to the controller, and those of a claim also the number of its menu, so that an
 * answer for an earlier menu is dropped.
 */
#include "client/meta/trophy_road/trophy_road_controller.h"

#include <algorithm>

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/time/engine.h"

namespace client {

using LegacyEvents = EventBus::LegacyEvents;

TrophyRoadController::TrophyRoadController() {
  LegacyEvents::LegacyMenuViewCreated.Add(this, &TrophyRoadController::OnScreenTransitionInStart);
  LegacyEvents::LegacyMenuViewShown.Add(this, &TrophyRoadController::OnScreenTransitionInComplete);
  LegacyEvents::LegacyMenuViewRemoved.Add(
      this, &TrophyRoadController::HandleSceneScreenTransitionHideCompleted);
  EventBus::BottomBar::ChangeVisibility.Add(this, &TrophyRoadController::onBarsChanged);
}

// A handler that is added in the constructor needs its counterpart here.
void TrophyRoadController::Dispose() {
  EventBus::BottomBar::ChangeVisibility.Remove(this, &TrophyRoadController::onBarsChanged);
  LegacyEvents::LegacyMenuViewCreated.Remove(this,
                                             &TrophyRoadController::OnScreenTransitionInStart);
  LegacyEvents::LegacyMenuViewShown.Remove(this,
                                           &TrophyRoadController::OnScreenTransitionInComplete);
  LegacyEvents::LegacyMenuViewRemoved.Remove(
      this, &TrophyRoadController::HandleSceneScreenTransitionHideCompleted);
}

// --- States

void TrophyRoadController::SetProtocol(const ModuleProtocol& protocol) {
  // Taken before the base class handles the protocol, while State is still the earlier one;
  // TryClaimRoadRewards compares the two.
  if (protocol.StateToken) prevState = State;
  BaseModuleController::SetProtocol(protocol);
}

void TrophyRoadController::OnStateSet() {
  if (!prevState) prevState = State;
  State->Init();
  // The first state and a loss are taken over at once, so only a gain is left to animate. From 110
  // to 170 the bar's 110 stays until UpdateProgress; from 170 to 110 it becomes 110 here, and the
  // bar is built anew below.
  const bool isFewer = State->Progress() < lastSeenTrophies;
  if (lastSeenTrophies == -1 || isFewer) lastSeenTrophies = State->Progress();

  auto modules = std::make_shared<LegacyModulesData>();
  modules->TrophyRoad = State;
  ServiceLocator::DynamicGameData().SetLegacyModules(std::move(modules));
  UpdateViewsState();
  if (trophyRoadMainMenuView && (isFewer || hasNewSeason())) InitializeLeagueProgressView();
  updateProgressThenRun();
}

void TrophyRoadController::UpdateViewsState() {
  if (!trophyRoadMainMenuView) return;
  if (State) trophyRoadMainMenuView->UpdateData(*State);
  if (Config) trophyRoadMainMenuView->UpdateLfoTips(*Config);
}

Task<> TrophyRoadController::UpdateProgress() {
  if (!leagueProgressView || !State || State->TrackSize() == 0 ||
      lastSeenTrophies >= State->Progress())
    return {};
  // Moved on before the animation is over, so another state with the same progress gets an empty
  // task and doesn't start it again.
  lastSeenTrophies = State->Progress();
  return leagueProgressView->AnimateProgress(lastSeenTrophies);
}

// With nothing to animate, the road runs before this returns.
void TrophyRoadController::updateProgressThenRun() {
  UpdateProgress().WhenDone([self = Ref(this)] {
    if (self) self->RunTrophyRoad();
  });
}

// --- The menu

void TrophyRoadController::OnScreenTransitionInStart(TrophyRoadMainMenuView& view) {
  isTrophyScreenAnimating = true;
  isAway = false;
  trophyRoadMainMenuView = view;
  dropUnfinished();
  InitializeLeagueProgressView();
}

void TrophyRoadController::OnScreenTransitionInComplete() {
  isTrophyScreenAnimating = false;
  UpdateViewsState();
  if (trophyRoadMainMenuView) HandleTrophyScreenShown();
}

void TrophyRoadController::HandleSceneScreenTransitionHideCompleted() {
  // While another menu is still coming in, OnScreenTransitionInComplete does this instead.
  if (!isTrophyScreenAnimating && trophyRoadMainMenuView) HandleTrophyScreenShown();
}

// Who plays again at once gets the presents after that match: it would take their screens away. And the
// page that gives the bars back is still about to go: it would take the backdrop along.
void TrophyRoadController::onBarsChanged(bool areShown) {
  isAway = !areShown;
  if (!areShown) return;
  Engine::CallLater([self = Ref(this)] {
    // The order matters: while the road is busy the mark must stay, for end() to hand it out
    // later.
    if (self && !self->isBusy && std::exchange(self->hasWaitingState, false)) self->RunTrophyRoad();
  });
}

bool TrophyRoadController::hasNewSeason() const {
  return (State->ActiveSeason ? State->ActiveSeason->SeasonId : "") != shownSeason;
}

void TrophyRoadController::InitializeLeagueProgressView() {
  if (!State || !trophyRoadMainMenuView) return;
  if (leagueProgressView) trophyRoadMainMenuView->ClearLeagueProgressViewContainer();
  // Noted before the returns below, so that a season for which no bar can be built doesn't count
  // as new with each state.
  shownSeason = State->ActiveSeason ? State->ActiveSeason->SeasonId : "";
  if (!State->ActiveSeason || !State->ActiveSeason->League) return;
  std::vector<MilestoneModel> milestones = FindLeagueMilestonesRange(lastSeenTrophies);
  if (milestones.size() < 2) return;

  const auto& leagues = ServiceLocator::BubbleSetService().BubbleSet().Leagues;
  if (leagues.empty()) return;
  // A league that the bubble set doesn't know gets the prefab of the set's first entry.
  const auto own = std::ranges::find(leagues, State->ActiveSeason->League->Id,
                                     &BubbleSet::LeagueProperties::LeagueID);
  leagueProgressView = trophyRoadMainMenuView->InitializeLeagueProgressView(
      (own == leagues.end() ? leagues.front() : *own).ProgressViewPrefab);
  leagueProgressView->InitializeByTrophies(std::move(milestones), lastSeenTrophies);
  leagueProgressView->SetSeason(*State->ActiveSeason);
}

std::vector<MilestoneModel> TrophyRoadController::FindLeagueMilestonesRange(
    int currentPoints) const {
  if (!State || State->TrackSize() == 0) return {};
  std::vector<MilestoneModel> list = State->RewardTrack->Milestones;
  // The listed milestones are continued by the repeating pattern until they reach one pattern
  // beyond the points. If they end at 300 and the pattern adds one every 50, 620 points give a
  // limit of 670, and the list grows up to 700.
  const int limit = currentPoints + State->RewardPatternTotalTrophies();
  while (list.back().Threshold < limit) {
    auto milestone = State->GetMilestone(static_cast<int32_t>(list.size()));
    if (!milestone) break;
    list.push_back(std::move(*milestone));
  }
  // The range goes from the last unlocked league milestone at or below the points to the first one
  // above them, both included. With leagues at 0, 100 and 250, 110 points give 100 to 250, while
  // exactly 250 makes that league the start. Without a league ahead the end stays at the last
  // entry of the list.
  size_t start = 0, end = list.size() - 1;
  for (size_t i = 0; i < list.size(); ++i) {
    if (!list[i].HasLeagueReward()) continue;
    if (list[i].Threshold > currentPoints) {
      end = i;
      break;
    }
    if (!list[i].IsLocked()) start = i;
  }
  const auto at = [&](size_t index) { return list.begin() + static_cast<std::ptrdiff_t>(index); };
  return {at(start), at(end + 1)};
}

// --- The road

void TrophyRoadController::begin() { isBusy = true; }

// The mark is handed out once and cleared, so whoever gets true has to run the road.
// dropUnfinished may ignore it, as the menu that is coming in runs the road anyway.
bool TrophyRoadController::end() {
  isBusy = false;
  return std::exchange(hasWaitingState, false);
}

void TrophyRoadController::dropUnfinished() {
  // From here on the callbacks of an open claim find another number and do nothing. They won't
  // give the input back either, so that is done below if something was under way.
  ++menus;
  if (const Owned<SeasonChange> unfinished = std::exchange(seasonChange, nullptr))
    unfinished->CancelSeasonState();
  if (isBusy) setInteractable(true);
  end();
}

void TrophyRoadController::setInteractable(bool interactable) {
  ServiceLocator::ScreenManagerService().SetInteractable(interactable);
  EventBus::BottomBar::SetInteractable.Raise(interactable);
}

// The pointer looks into State, so it is good only as long as that state is. Asking also marks: a
// season without rewards is returned once and passed over from then on.
const SeasonState* TrophyRoadController::nextEndedSeason() {
  for (const SeasonState& season : State->PreviousSeasons) {
    if (!season.Claimable) continue;
    // Nothing is claimed of a season without rewards, so it would come again and again.
    if (season.Claimable->Rewards.empty() && !seasonsWithoutRewards.insert(season.SeasonId).second)
      continue;
    return &season;
  }
  return nullptr;
}

void TrophyRoadController::RunTrophyRoad() {
  // These cases need no mark: the end of the transition, the next menu or the next state runs the
  // road again. For a busy road or hidden bars, the mark below tells end() or onBarsChanged to do
  // it.
  if (isTrophyScreenAnimating || !trophyRoadMainMenuView || !State) return;
  if (isBusy || isAway) {
    hasWaitingState = true;
    return;
  }
  const SeasonState* ended = nextEndedSeason();
  if (!ended) return TryClaimRoadRewards();
  begin();
  seasonChange = Make<SeasonChange>();
  seasonChange->HandleSeasonChange(*ended, State->ActiveSeason, [self = Ref(this)] {
    if (!self) return;
    self->seasonChange = nullptr;
    // A state that came during the season change may bring another ended season, so the road then
    // starts over; otherwise the claims are next.
    self->end() ? self->RunTrophyRoad() : self->TryClaimRoadRewards();
  });
}

void TrophyRoadController::TryClaimRoadRewards() {
  const ClaimableList claimables = State->Claimables();
  if (claimables.empty() && prevState->Progress() == State->Progress()) return;
  if (!claimables.empty())
    ClaimRewards(claimables, [self = Ref(this)](const ClaimableList& granted) {
      if (self) self->HandleRoadRewardClaimed(granted);
    });
  prevState = State;
}

// Leaves the road busy, the input locked and the spinner up. After a success onComplete has to
// undo all three, as HandleRoadRewardClaimed does with its display; after a failure it is done
// here.
void TrophyRoadController::ClaimRewards(const ClaimableList& claimables, OnClaimed onComplete) {
  if (RewardUtils::RewardsOf(claimables).empty()) return;
  begin();
  setInteractable(false);
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::Spinner);
  const auto isCurrent = [self = Ref(this), menu = menus] { return self && self->menus == menu; };
  ServiceLocator::DynamicGameData().ClaimRewards(
      claimables,
      [isCurrent, onComplete = std::move(onComplete)](const ClaimableList& granted) {
        if (isCurrent()) onComplete(granted);
      },
      [isCurrent, self = Ref(this)] {  // the grants wait for the next time
        if (!isCurrent()) return;
        ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Spinner);
        setInteractable(true);
        if (self->end()) self->RunTrophyRoad();
      });
}

void TrophyRoadController::HandleRoadRewardClaimed(const ClaimableList& claimables) {
  ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Spinner);
  ShowRewardsClaimedDisplay(claimables);
}

void TrophyRoadController::ShowRewardsClaimedDisplay(const ClaimableList& claimables) {
  setInteractable(true);
  const RewardList rewards = RewardUtils::RewardsOf(claimables);
  const bool hasLeague = std::ranges::any_of(
      rewards, [](const auto& reward) { return reward->Type == RewardType::League; });
  // The road stays busy until the display calls back, so a state that came with the answer is run
  // after the presents and not beneath them.
  RewardUtils::DoShowClaimedRewards(rewards, RewardUtils::DivineOrigin(claimables),
                                    [self = Ref(this), menu = menus, hasLeague] {
                                      if (!self || self->menus != menu) return;
                                      if (self->leagueProgressView)
                                        self->leagueProgressView->HandleRewardsClaimed();
                                      // A new league has another range and maybe another prefab,
                                      // so the bar is built anew.
                                      if (hasLeague) self->InitializeLeagueProgressView();
                                      if (self->end()) self->RunTrophyRoad();
                                    });
}

}  // namespace client
