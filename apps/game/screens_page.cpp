/*
 * Plays a scene transition with no scene behind it, and takes the screens down when the page goes.
 * Cover starts the task without waiting for it.
 */
#include "apps/game/screens_page.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/match/versus_data.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/type.h"

namespace game {

using namespace client;

REGISTER_TYPE(ScreensPage)

void ScreensPage::Describe(Type<ScreensPage>& type) {
  type.Operation("Cover", &ScreensPage::Cover);
}

void ScreensPage::OnDestroyed() { ServiceLocator::ScreenManagerService().DestroyAllScreens(); }

void ScreensPage::Cover(SceneTransitionType transition) { coverFor(transition); }

Task<> ScreensPage::coverFor(SceneTransitionType transition) {
  co_await ServiceLocator::ScreenManagerService().ShowSceneTransitionAwaitable(
      transition, std::make_shared<VersusData>(), {});
  // Raised only after the transition was awaited; no scene is loaded here that could tell it is
  // ready.
  EventBus::FinalizeTransition.Raise();
  EventBus::OnGameSceneReady.Raise();
}

}  // namespace game
