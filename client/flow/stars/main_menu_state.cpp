/*
 * Runs the star main menu, from loading its view to handing over to the search for an opponent.
 * PreTransitionIn covers the screen and loads the prefab, Enter builds the view and subscribes to
 * its events, and PostTransitionIn lifts the cover. A click on play goes to findMatchAndReport
 * either directly or after a coin purchase, and FindMatch then checks that a search can begin
 * before it changes state. On the way out the view is destroyed before unused assets are unloaded.
 */
#include "client/flow/stars/main_menu_state.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/app_analytics_events.h"
#include "client/core/assets/i_asset_manager_service.h"
#include "client/core/audio/i_music_service.h"
#include "client/core/dev/i_dev_menu_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/fsm/async_fsm.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/flow/menu/legacy_menu_state.h"
#include "client/flow/stars/looking_for_opponent_state.h"
#include "client/flow/stars/stars_gallery_state.h"
#include "client/match/match_analytics_events.h"
#include "client/names.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "engine/scene/instantiate.h"
#include "engine/time/engine.h"
#include "protocol/trophy_road.h"

namespace client {

// ---- In

Task<> MainMenuState::PreTransitionIn(CancelToken token) {
  // With the animation skipped, PostTransitionIn returns early as well, so the start and end
  // events are logged as a pair or not at all.
  if (!skipTransitionAnimation) {
    AnalyticsManager::LogEvent(ScreenTransitionStartAnalyticsEvent(TransitionOutType));
    co_await ServiceLocator::ScreenManagerService().ShowSceneTransitionAwaitable(TransitionOutType,
                                                                                 {}, token);
  }
  // The prefab stays with the state, so entering the same object again needs no second load.
  if (!viewPrefab)
    viewPrefab =
        co_await ServiceLocator::AssetManagerService().Load<MainMenuView>().CancelledBy(token);
}

Task<> MainMenuState::PostTransitionIn(CancelToken) {
  // There is no transition to finalize when PreTransitionIn showed none.
  if (skipTransitionAnimation) return {};
  EventBus::FinalizeTransition.Raise();
  AnalyticsManager::LogEvent(ScreenTransitionEndAnalyticsEvent(TransitionOutType));
  return {};
}

void MainMenuState::Enter() {
  view = Instantiate(viewPrefab);
  InitView();
  // The menu is the root of navigation: going back must not lead to states from before it.
  Fsm->ClearHistory();
  // Reads the flag and clears it in one step, so a new user gets these screens on the first Enter
  // of this object and not on later ones. The flag is spent even when the config is missing and
  // neither is shown.
  if (std::exchange(showForNewUser, false)) {
    const auto game = ServiceLocator::DynamicGameData().GameConfig();
    if (game && game->User.EnableInfographic) LegacyMenuState::ShowInfographic();
    if (game && game->User.ShowProfileAfterTutorial) LegacyMenuState::ShowProfileEditor();
  }
  ServiceLocator::DevMenuService().SetDesiredState(DevMenuState::Menu);
  ServiceLocator::MusicService().ChangeTrack(Track::Menu);
}

void MainMenuState::InitView() {
  // Both handlers remove themselves when used, so they have to be added again for each new view.
  view->RequestStarGallery.Add(this, &MainMenuState::OnViewRequestStarGallery);
  view->PlayButtonClicked.Add(this, &MainMenuState::OnPlayButtonClicked);
  view->Init(ServiceLocator::BubbleSetService().BubbleSet().BoosterPreviewConfig(
      LocalStorage::LastSelectedBooster()));
}

// ---- Its buttons

void MainMenuState::OnViewRequestStarGallery() {
  // Stops a second click from starting another transition while this one is under way.
  view->RequestStarGallery.Remove(this, &MainMenuState::OnViewRequestStarGallery);
  Fsm->TransitionToStateAwaitable(Make<StarsGalleryState>(), true);
}

void MainMenuState::OnPlayButtonClicked(PlayButton::State state) {
  // These two states can start a match; one that can't is a caller's error and throws.
  if (state == PlayButton::State::PlayWithCoins) return payAndFindMatch();
  if (state == PlayButton::State::PlayWithToken) return findMatchAndReport(false);
  throw base::Error(base::ErrorKind::ArgumentOutOfRange, "state");
}

void MainMenuState::payAndFindMatch() {
  // The cover goes up before the purchase is requested and comes down on either answer.
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::OutOfFocusCover);
  const auto answered = [self = Ref(this)](bool isPaid) {
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::OutOfFocusCover);
    // The answer may come after the menu has been left, when there is no view to update. The cover
    // is hidden before this check, so it doesn't stay up in that case.
    if (!self || !self->view) return;
    self->view->UpdatePlayButtonVisualState();
    if (isPaid) return self->findMatchAndReport(true);
    ConfirmationPopup::ShowNotice("Oh no!", PlayButton::NotStartedText);
  };
  ServiceLocator::DynamicGameData().PurchaseBoosterWithCoins(
      LocalStorage::LastSelectedBooster(), [answered] { answered(true); },
      [answered] { answered(false); });
}

void MainMenuState::findMatchAndReport(bool paidCoins) {
  // Read before FindMatch, so the event names the star that was selected when the search began.
  const BoosterType booster = LocalStorage::LastSelectedBooster();
  if (FindMatch()) AnalyticsManager::LogEvent(MatchMakingStartedAnalyticsEvent(paidCoins, booster));
}

bool MainMenuState::FindMatch() {
  if (!Engine::HasFocus()) return false;
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const auto modules = data.ModulesData();
  if (!modules || !modules->TrophyRoad) {
    Brackwenlog::LogError(
        "Matchmaking error: trophy road module is null, can't start matchmaking.");
    return false;
  }
  // Removed only after the checks above, so that play still works after an attempt that gave up.
  // From here on a second click can't start a second search.
  view->PlayButtonClicked.Remove(this, &MainMenuState::OnPlayButtonClicked);
  const auto user = data.UserData();
  const auto* matchmaking = modules->GetMatchmaking();
  // Developers follow their local setting and everyone else the matchmaking config, with a missing
  // config meaning no bot. If IsBotOpponent is true, a player gets a bot, but a developer whose
  // local fallback is off doesn't.
  const bool isVsBot = user && user->isDev ? LocalStorage::BotFallbackEnabled()
                                           : matchmaking && matchmaking->IsBotOpponent;
  Fsm->TransitionToStateAwaitable(Make<LookingForOpponentState>(isVsBot), true);
  return true;
}

// ---- Out

Task<> MainMenuState::DuringTransitionOut(CancelToken) {
  RemoveView();
  return {};
}

Task<> MainMenuState::PostTransitionOut(CancelToken) {
  // Comes after DuringTransitionOut has destroyed the view, so that its instance no longer keeps
  // assets in use.
  ServiceLocator::AssetManagerService().UnloadAllUnused();
  return {};
}

// Called on the way out and again by Dispose; the null check and the reset make the second call do
// nothing.
void MainMenuState::RemoveView() {
  if (view) view->Object().Destroy();
  view = nullptr;
}

}  // namespace client
