/*
 * Counts down to the end of the season and then requests the trophy road again. Each modules
 * update passes through Set, which stops the asking and starts the countdown anew with the
 * season's end date. That closes the circle: the end of the countdown leads to a request, and
 * fresh data to the next countdown.
 */
#include "client/meta/trophy_road/season_countdown.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SeasonCountdown)

namespace {

void HideSpinner() { ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Spinner); }

}  // namespace

void SeasonCountdown::OnCreated() {
  EventBus::ModulesUpdated.Add(this, &SeasonCountdown::OnModulesUpdated);
}
void SeasonCountdown::OnDestroyed() {
  EventBus::ModulesUpdated.Remove(this, &SeasonCountdown::OnModulesUpdated);
}

void SeasonCountdown::OnStarted() {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  if (modules && modules->TrophyRoad) Set(*modules->TrophyRoad);
}

void SeasonCountdown::Set(const TrophyRoadStateProtocol& road) {
  if (!road.ActiveSeason) return countdownController->SetEnabled(false);
  // Stopped before the new countdown begins, as the data that was asked for may be what has just
  // come.
  asking.Stop();
  endDate = road.ActiveSeason->EndDate;
  countdownController->Set(endDate, [this] { OnTimerFinished(); });
}

void SeasonCountdown::OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData) {
  // Comes before the check, so even an update without a trophy road takes the spinner away.
  HideSpinner();
  if (modulesData && modulesData->TrophyRoad) Set(*modulesData->TrophyRoad);
}

void SeasonCountdown::OnTimerFinished() {
  asking.About(endDate, [](bool isNew, Callback<> again) {
    // Only a new question covers the screen; otherwise the request runs unseen.
    if (isNew) ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::Spinner);
    ServiceLocator::DynamicGameData().GetTrophyRoad([isNew, again] {
      if (isNew) HideSpinner();
      // Called from the request's own callback, so it doesn't come before the answer.
      again();
    });
  });
}

}  // namespace client
