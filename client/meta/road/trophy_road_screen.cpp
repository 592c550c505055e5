/*
 * Hides the bottom and top bars while the trophy road is shown and brings them back when it goes.
 * Both directions use the event bus, so the screen needs no reference to the bars.
 */
#include "client/meta/road/trophy_road_screen.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TrophyRoadScreen)

void TrophyRoadScreen::Describe(engine::Type<TrophyRoadScreen>& type) {
  type.Operation("Back", &TrophyRoadScreen::Back);
}

void TrophyRoadScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  EventBus::BottomBar::ChangeVisibility.Raise(false);
  EventBus::TopBar::ChangeVisibility.Raise(false);
}

void TrophyRoadScreen::Hide(Action onComplete, bool instant) {
  // The bars are called back right after this call returns, not from onComplete.
  ManagedScreen::Hide(std::move(onComplete), instant);
  EventBus::BottomBar::ChangeVisibility.Raise(true);
  EventBus::TopBar::ChangeVisibility.Raise(true);
}

void TrophyRoadScreen::Back() {
  // Leaves by asking for another screen; Hide is not called from here.
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::TrophyRoadMain);
}

}  // namespace client
