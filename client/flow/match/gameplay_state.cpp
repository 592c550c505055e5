/*
 * Leads the app into a match and back to a menu. On the way in, the match scene loads beside the
 * menu before that is unloaded; on the way out it goes the other way round, so one scene is there
 * to take over from the other. Enter starts the game and listens for its end, and OnGameEnded asks
 * the state machine for the next state. The scene operation under way is kept in sceneChange,
 * where Dispose can stop it.
 */
#include "client/flow/match/gameplay_state.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/app_analytics_events.h"
#include "client/core/assets/i_asset_manager_service.h"
#include "client/core/dev/i_dev_menu_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/fsm/async_fsm.h"
#include "client/core/services/service_locator.h"
#include "client/flow/menu/legacy_menu_state.h"
#include "client/flow/stars/main_menu_state.h"
#include "client/match/bubble_set.h"
#include "client/match/game_start_data.h"
#include "client/match/versus_data.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/host/i_game_host_service.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/error_screen.h"
#include "engine/scene/scenes.h"
#include "lockstep/session/match_runner.h"

namespace client {

// ---- In

Task<> GameplayState::PreTransitionIn(CancelToken token) {
  // Only started here and awaited in PostTransitionIn, so the bubbles load while the transition
  // and the scene go on.
  bubblesLoading = ServiceLocator::BubbleSetService().BubbleSet().LoadBubblesConfig();
  ServiceLocator::GameHostService().PrepareToInitializeGame(gameStartData);
  if (!showVersus) co_return;
  const SceneTransitionType transition = gameStartData->SceneTransitionType;
  AnalyticsManager::LogEvent(ScreenTransitionStartAnalyticsEvent(transition));
  co_await ServiceLocator::ScreenManagerService().ShowSceneTransitionAwaitable(
      transition, gameStartData->VersusData, token);
}

Task<> GameplayState::DuringTransitionIn(CancelToken token) {
  sceneChange = Scenes::LoadBeside(SceneName);
  co_await sceneChange.CancelledBy(token);
  Scenes::SetActive(SceneName);
}

Task<> GameplayState::PostTransitionIn(CancelToken token) {
  // The menu stays and the transition isn't finalized until the bubbles are there.
  co_await bubblesLoading.CancelledBy(token);
  // The menu scene needn't be loaded, for instance if the match wasn't started from it.
  if (Scenes::IsLoaded(MenuSceneName)) {
    sceneChange = Scenes::Unload(MenuSceneName);
    co_await sceneChange.CancelledBy(token);
  }
  EventBus::FinalizeTransition.Raise();
  AnalyticsManager::LogEvent(ScreenTransitionEndAnalyticsEvent(gameStartData->SceneTransitionType));
}

void GameplayState::Enter() {
  IGameHostService& host = ServiceLocator::GameHostService();
  host.InitializeGame();
  host.GameEnded().Add(this, &GameplayState::OnGameEnded);
  ServiceLocator::DevMenuService().SetDesiredState(DevMenuState::Game);
}

// ---- Out

void GameplayState::OnGameEnded(std::string error) {
  // Kept for PostTransitionOut, which shows it once the match scene is gone. An empty text means
  // that there is nothing to show.
  gameEndError = std::move(error);
  // The state that the match was started from comes first. Without one, the game data decides
  // which of the two menus opens.
  if (Fsm->HasHistory()) {
    Fsm->GoBackAwaitable();
    return;
  }
  if (ServiceLocator::DynamicGameData().UseStarLevels())
    Fsm->TransitionToStateAwaitable(Make<MainMenuState>(true, false), true);
  else
    Fsm->TransitionToStateAwaitable(Make<LegacyMenuState>(true), true);
}

Task<> GameplayState::PreTransitionOut(CancelToken token) {
  // From here on, another end of the game must not ask for a second transition.
  unsubscribe();
  co_await ServiceLocator::ScreenManagerService().ShowSceneTransitionAwaitable(
      SceneTransitionType::Star, {}, token);
  // The menu is loaded while the match scene is still there, so DuringTransitionOut can activate
  // it without waiting.
  if (!Scenes::IsLoaded(MenuSceneName)) {
    sceneChange = Scenes::LoadBeside(MenuSceneName);
    co_await sceneChange.CancelledBy(token);
  }
}

// Without a wait: the menu makes its views right after it, in the scene that is active then. The star
// covers the result until now: a slow device takes its time for loading them.
Task<> GameplayState::DuringTransitionOut(CancelToken) {
  // The simulation stops before the bubbles are unloaded, while the star still covers the screen.
  lockstep::MatchRunner::ShutdownAll(false);
  ServiceLocator::BubbleSetService().BubbleSet().UnloadBubblesConfig();
  ServiceLocator::ScreenManagerService().HideScreen(ScreenType::GameOver);
  Scenes::SetActive(MenuSceneName);
  EventBus::FinalizeTransition.Raise();
  return {};
}

Task<> GameplayState::PostTransitionOut(CancelToken token) {
  // Possible only now that the menu scene is the active one.
  sceneChange = Scenes::Unload(SceneName);
  co_await sceneChange.CancelledBy(token);
  if (!gameEndError.empty()) ShowError(gameEndError);
  // Comes after the scene is unloaded, so that what only the match used no longer counts as used.
  ServiceLocator::AssetManagerService().UnloadAllUnused();
}

void GameplayState::Dispose() {
  sceneChange.Stop();  // or it would come over what begins now
  // After a regular way out this was done already; it matters when the state is dropped in the
  // middle of a match.
  unsubscribe();
  // A regular way out has shut the runners down before, so this is for a match that is still
  // running.
  if (lockstep::MatchRunner::Default()) lockstep::MatchRunner::ShutdownAll(true);
  ServiceLocator::BubbleSetService().BubbleSet().UnloadBubblesConfig();
}

void GameplayState::unsubscribe() {
  ServiceLocator::GameHostService().GameEnded().Remove(this, &GameplayState::OnGameEnded);
}

void GameplayState::ShowError(const std::string& errorText) {
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::Error,
      ErrorScreen::Properties{.Message = errorText, .ButtonText = "Ok", .Restart = false}, true);
}

}  // namespace client
