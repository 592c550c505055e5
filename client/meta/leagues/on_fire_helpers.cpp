/*
 * Offers small actions by name through Describe: a banner that destroys itself, a click that opens
 * the streak's popup, and a tester for the streak. The tester's operations all go through edit,
 * which changes the streak inside the current modules data and then raises ModulesUpdated, so that
 * listeners take it up like any other update.
 */
#include "client/meta/leagues/on_fire_helpers.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/time_utils.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

REGISTER_TYPE(OnFireBannerController)
REGISTER_TYPE(OnFireClickListener)
REGISTER_TYPE(OnFireTester)

void OnFireBannerController::Describe(Type<OnFireBannerController>& type) {
  type.Operation("OnFireBannerAnimationComplete",
                 &OnFireBannerController::OnFireBannerAnimationComplete);
}

void OnFireClickListener::Describe(Type<OnFireClickListener>& type) {
  type.Operation("Show", &OnFireClickListener::Show);
}
void OnFireClickListener::Show() {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::OnFireInfoPopup);
}

// --- The tester

void OnFireTester::Describe(Type<OnFireTester>& type) {
  type.Operation("ResetStreak", &OnFireTester::ResetStreak);
  type.Operation("PlusWin", &OnFireTester::PlusWin);
  type.Operation("PlusTime", &OnFireTester::PlusTime);
  type.Operation("MinusTime", &OnFireTester::MinusTime);
}

template <class Change>
void OnFireTester::edit(Change change) {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  // Without a streak in the data nothing is changed and no event is raised.
  if (!modules || !modules->TrophyRoad || !modules->TrophyRoad->OnFire) return;
  change(*modules->TrophyRoad->OnFire, TimeUtils::EpochMilliseconds());
  EventBus::ModulesUpdated.Raise(modules);
}

void OnFireTester::ResetStreak() {
  // An EndsAt of 0 lies in the past, so the badge goes to its inactive look.
  edit([](OnFire& fire, int64_t) { fire.Wins = 0, fire.EndsAt = fire.MaxEndsAt = 0; });
}

void OnFireTester::PlusWin() {
  edit([](OnFire& fire, int64_t now) {
    // The first two wins only count up; the third sets the count back to 0 and starts a streak of
    // Length.
    if (++fire.Wins <= 2) return;
    fire.Wins = 0;
    fire.EndsAt = now + Length;
    fire.MaxEndsAt = Length;
  });
}

void OnFireTester::PlusTime() {
  edit([](OnFire& fire, int64_t now) {
    // A streak that is over counts from now, so it gets a full minute.
    fire.EndsAt = std::max(fire.EndsAt, now) + 60000;
    // The length grows if the time left exceeds it, which keeps the bar's share within 1: 290000
    // left of 300000 becomes 350000 of 350000.
    fire.MaxEndsAt = std::max(fire.MaxEndsAt, fire.EndsAt - now);
  });
}

void OnFireTester::MinusTime() {
  edit([](OnFire& fire, int64_t now) {
    // With 90000 left 30000 remain; with less than 60000 the end falls before now and the streak
    // is cleared.
    fire.EndsAt = std::max(fire.EndsAt, now) - 60000;
    if (fire.EndsAt < now) fire.Wins = 0, fire.EndsAt = fire.MaxEndsAt = 0;
  });
}

}  // namespace client
