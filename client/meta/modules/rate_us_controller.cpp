/*
 * Waits for a new state that asks for the review, then listens for one completed reward
 * collection, shows the screen and stops listening.
 */
#include "client/meta/modules/rate_us_controller.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

void RateUsController::OnStateSet() {
  // The exchange runs last, so only a state that really asks arms it, and a second one doesn't
  // subscribe twice.
  if (!hasNewState || !State->Show || std::exchange(isArmed, true)) return;
  EventBus::OnRewardCollectionComplete.Add(this, &RateUsController::DisplayRateUs);
}

void RateUsController::DisplayRateUs() {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::ReviewRequest);
  Dispose();
}

void RateUsController::Dispose() {
  if (std::exchange(isArmed, false))
    EventBus::OnRewardCollectionComplete.Remove(this, &RateUsController::DisplayRateUs);
}

}  // namespace client
