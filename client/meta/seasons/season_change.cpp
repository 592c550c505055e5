/*
 * Runs the season change as a chain of steps, where each one records itself in CurrentState, shows
 * a screen or sends the claim, and leaves a callback that starts the next. Steps with nothing to
 * show pass straight on to a later one. The two season states and onComplete are shared by the
 * steps and live until Dispose. Finished is the state that makes late callbacks harmless, so it is
 * set before anything is cleared or hidden.
 */
#include "client/meta/seasons/season_change.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/store_analytics_events.h"
#include "client/core/services/service_locator.h"
#include "client/meta/model/reward_utils.h"
#include "client/meta/seasons/season_end_screen.h"
#include "client/meta/seasons/season_start_screen.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"

namespace client {
namespace {

IScreenManager& Screens() { return ServiceLocator::ScreenManagerService(); }

base::Error UnknownState(SeasonChangeState state) {
  return base::Error::OutOfRange("state", base::NameOf(state), "A season change has no such step");
}

}  // namespace

// Either season may be missing. Without a previous one the chain starts at the current season;
// without both, newOnComplete is called before this returns.
void SeasonChange::HandleSeasonChange(std::optional<SeasonState> prevSeason,
                                      std::optional<SeasonState> activeSeason,
                                      std::function<void()> newOnComplete) {
  previousSeasonState = std::move(prevSeason);
  activeSeasonState = std::move(activeSeason);
  onComplete = std::move(newOnComplete);
  CurrentState = SeasonChangeState::ShowingPreviousSeason;
  showPreviousSeason();
}

void SeasonChange::ApplyState(SeasonChangeState state) {
  // Screens may still report back after a cancel; their callbacks end here.
  if (CurrentState == SeasonChangeState::Finished) return;
  switch (state) {
    case SeasonChangeState::ShowingPreviousSeason:
      return showPreviousSeason();
    case SeasonChangeState::ClaimPreviousSeasonRewards:
      return claimPreviousSeasonRewards();
    case SeasonChangeState::ShowingPreviousSeasonRewards:
      return showPreviousSeasonRewards();
    case SeasonChangeState::ShowingCurrentSeason:
      return showCurrentSeason();
    case SeasonChangeState::Finished:
      return HandleFinish();
  }
  // Reached only by a value outside the enumeration, as each named state returns above.
  throw UnknownState(state);
}

std::function<void()> SeasonChange::then(SeasonChangeState state) {
  // The reference is tested when the callback runs, not when it is made, so a screen may keep the
  // callback longer than this object lives. Whether the change has finished is left to ApplyState.
  return [self = Ref(this), state] {
    if (self) self->ApplyState(state);
  };
}

void SeasonChange::showPreviousSeason() {
  CurrentState = SeasonChangeState::ShowingPreviousSeason;
  if (!previousSeasonState) return showCurrentSeason();
  const SeasonState& season = *previousSeasonState;
  // A season without a league is logged and shown with a default one.
  const LeagueData league = season.League.value_or(LeagueData());
  // A missing rank is logged as an empty text, a missing claimable as a value of 0.
  AnalyticsManager::LogEvent(SeasonEndAnalyticsEvent(
      league.Id, season.SeasonId, season.Rank ? std::to_string(*season.Rank) : "",
      std::to_string(season.Claimable ? RewardUtils::GetRewardsTotalValue(season.Claimable->Rewards)
                                      : 0)));
  // This screen appears even if there is nothing to claim; the next step sorts that out.
  Screens().ShowScreen(ScreenType::SeasonEnd,
                       SeasonEndScreen::Properties{
                           .Claimable = season.Claimable,
                           .LeagueData = league,
                           .SeasonState = season,
                           .OnHideScreen = then(SeasonChangeState::ClaimPreviousSeasonRewards)});
}

void SeasonChange::claimPreviousSeasonRewards() {
  CurrentState = SeasonChangeState::ClaimPreviousSeasonRewards;
  // With nothing to grant, neither the spinner nor a request is needed, and the rewards step is
  // skipped as well.
  if (!previousSeasonState || !previousSeasonState->Claimable ||
      previousSeasonState->Claimable->Rewards.empty())
    return showCurrentSeason();
  Screens().ShowScreen(ScreenType::Spinner);
  ServiceLocator::DynamicGameData().ClaimRewards(
      ClaimableList{*previousSeasonState->Claimable},
      [shown = then(SeasonChangeState::ShowingPreviousSeasonRewards)](const ClaimableList&) {
        shown();
      },
      [self = Ref(this)] {
        // This does not go through then(), because the spinner has to be hidden first. After a
        // cancel there is nothing left to do: CancelSeasonState has hidden the spinner already.
        if (!self || self->CurrentState == SeasonChangeState::Finished) return;
        Screens().HideScreen(ScreenType::Spinner);
        self->showCurrentSeason();  // the grant waits for the next time
      });
}

void SeasonChange::showPreviousSeasonRewards() {
  CurrentState = SeasonChangeState::ShowingPreviousSeasonRewards;
  Screens().HideScreen(ScreenType::Spinner);
  // Both optionals must be filled, or value() throws. The claim step checks them before it sends
  // its request.
  const Claimable& claimable = previousSeasonState.value().Claimable.value();
  RewardUtils::DoShowClaimedRewards(claimable.Rewards, claimable.Origin,
                                    then(SeasonChangeState::ShowingCurrentSeason));
}

void SeasonChange::showCurrentSeason() {
  CurrentState = SeasonChangeState::ShowingCurrentSeason;
  // Without a new season the change is over, and the waiting caller is still told.
  if (!activeSeasonState) return HandleFinish();
  const LeagueData league = activeSeasonState->League.value_or(LeagueData());
  AnalyticsManager::LogEvent(SeasonStartAnalyticEvent(league.Id, activeSeasonState->SeasonId));
  Screens().ShowScreen(
      ScreenType::SeasonStart,
      SeasonStartScreen::Properties{.LeagueData = league,
                                    .SeasonState = *activeSeasonState,
                                    .OnHideScreen = then(SeasonChangeState::Finished)});
}

void SeasonChange::HandleFinish() {
  CurrentState = SeasonChangeState::Finished;
  // Taken out before Dispose, which would clear it. The local copy also keeps the function alive
  // if the call destroys this object, and a second HandleFinish finds nothing to call.
  const auto call = std::exchange(onComplete, nullptr);
  Dispose();
  if (call) call();  // which may end this object
}

void SeasonChange::CancelSeasonState() {
  // Finished is set before any screen is hidden, because hiding can run a screen's callback:
  // SeasonStartScreen::Hide does so at once, and would otherwise complete the change that is being
  // cancelled.
  const SeasonChangeState shown = std::exchange(CurrentState, SeasonChangeState::Finished);
  switch (shown) {
    case SeasonChangeState::ShowingPreviousSeason:
      Screens().HideScreen(ScreenType::SeasonEnd);
      break;
    case SeasonChangeState::ClaimPreviousSeasonRewards:
    // The spinner belongs to the claim. The rewards step has hidden it by itself, so there this is
    // a repetition.
    case SeasonChangeState::ShowingPreviousSeasonRewards:
      Screens().HideScreen(ScreenType::Spinner);
      break;
    case SeasonChangeState::ShowingCurrentSeason:
      Screens().HideScreen(ScreenType::SeasonStart);
      break;
    case SeasonChangeState::Finished:
      break;
    default:
      throw UnknownState(shown);
  }
  Dispose();
}

// Drops the data and the callback without calling it, and leaves CurrentState alone; both callers
// have set it to Finished before.
void SeasonChange::Dispose() {
  activeSeasonState.reset();
  previousSeasonState.reset();
  onComplete = nullptr;
}

}  // namespace client
