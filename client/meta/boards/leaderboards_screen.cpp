/*
 * Shows one of several boards at a time. On start the displays are put in place and the active one
 * loads its ranking; SetActiveDisplayIndex slides the old one out and the new one in, then calls
 * its Init, which decides by itself whether to ask. The top and bottom bars go while the screen is
 * shown and return when it hides.
 */
#include "client/meta/boards/leaderboards_screen.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/type.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(LeaderboardsScreen)

void LeaderboardsScreen::Describe(engine::Type<LeaderboardsScreen>& type) {
  type.Operation("SetActiveDisplayIndex", &LeaderboardsScreen::SetActiveDisplayIndex);
  type.Operation("Back", &LeaderboardsScreen::Back);
}

void LeaderboardsScreen::OnStarted() {
  ManagedScreen::OnStarted();
  if (leaderboardDisplays.empty())
    throw base::Error("LeaderboardsScreen must have at least one LeaderboardDisplay");
  PositionDisplays();
  active().Init();
}

void LeaderboardsScreen::PositionDisplays() {
  // The layout is brought up to date first, so that the displays are positioned by current sizes.
  RebuildNow(Rect());
  for (const Ref<LeaderboardDisplay>& display : leaderboardDisplays) {
    display->PositionTransition();
    display.Get() == &active() ? display->Show(true) : display->Hide({}, true);
  }
}

void LeaderboardsScreen::SetActiveDisplayIndex(int index) {
  if (index < 0 || index >= static_cast<int>(leaderboardDisplays.size()))
    throw base::Error("Invalid leaderboard display index");
  // Choosing the same board again must not slide it out, nor count as another look at it.
  if (index == activeDisplayIndex) return;
  active().Hide();
  activeDisplayIndex = index;
  active().Show();
  active().Init();
}

void LeaderboardsScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  EventBus::BottomBar::ChangeVisibility.Raise(false);
  EventBus::TopBar::ChangeVisibility.Raise(false);
}

void LeaderboardsScreen::Hide(Action onComplete, bool instant) {
  ManagedScreen::Hide(std::move(onComplete), instant);
  // The active display stays, as it can still be seen while the screen goes.
  for (const Ref<LeaderboardDisplay>& display : leaderboardDisplays)
    if (display && display.Get() != &active()) display->Object().Destroy();
  EventBus::BottomBar::ChangeVisibility.Raise(true);
  EventBus::TopBar::ChangeVisibility.Raise(true);
}

void LeaderboardsScreen::Back() {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::TrophyRoadMain);
}

}  // namespace client
