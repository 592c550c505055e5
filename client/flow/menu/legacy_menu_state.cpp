/*
 * Runs the menu from loading to removal and stands between the booster selection and the
 * matchmaking service. PreTransitionIn loads the prefabs, DuringTransitionIn makes the views from
 * them, and Enter connects the events, so the three depend on that order. A search request goes to
 * the service with this state as its listener; the answers are passed on to the menu view, and
 * OnMatchReady moves on to the GameplayState. On the way out the views are destroyed and the event
 * bus handlers removed, which Dispose repeats in case the transition out never ran.
 */
#include "client/flow/menu/legacy_menu_state.h"

#include "client/core/assets/i_asset_manager_service.h"
#include "client/core/audio/i_music_service.h"
#include "client/core/dev/i_dev_menu_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/fsm/async_fsm.h"
#include "client/core/services/service_locator.h"
#include "client/flow/match/gameplay_state.h"
#include "client/flow/popups/player_profile_editor_screen.h"
#include "client/match/bubble_set.h"
#include "client/match/game_start_data.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/matchmaking/i_matchmaking_service.h"
#include "client/online/matchmaking/relay_matchmaking.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "engine/scene/instantiate.h"
#include "engine/time/clock.h"

namespace client {

// ---- In

Task<> LegacyMenuState::PreTransitionIn(CancelToken token) {
  // The prefabs are loaded one after the other and kept in fields, because the views are made in a
  // later step. Each load is tied to the token, so a cancelled transition can stop between them.
  IAssetManagerService& assets = ServiceLocator::AssetManagerService();
  legacyMenuViewPrefab = co_await assets.Load<LegacyMenuView>().CancelledBy(token);
  legacyStoreViewPrefab = co_await assets.Load<LegacyStoreView>().CancelledBy(token);
  legacyBottomBarViewPrefab = co_await assets.Load<BottomBarDisplay>().CancelledBy(token);
  legacyTopBarViewPrefab = co_await assets.Load<TopBar>().CancelledBy(token);
}

Task<> LegacyMenuState::DuringTransitionIn(CancelToken) {
  legacyBottomBarView = Instantiate(legacyBottomBarViewPrefab);
  legacyTopBarView = Instantiate(legacyTopBarViewPrefab);
  legacyMenuView = Instantiate(legacyMenuViewPrefab);
  // Raised as soon as the menu view exists, before the store page is made and before Enter;
  // listeners can't count on either.
  EventBus::LegacyEvents::LegacyMenuViewCreated.Raise(legacyMenuView->TrophyRoadMainMenuView());
  legacyStoreView = Instantiate(legacyStoreViewPrefab);
  // The menu page starts as the visible one. ShowMain and ShowStore keep the rule that just one of
  // the two pages is active.
  legacyStoreView->Object().SetActive(false);
  return {};
}

void LegacyMenuState::Enter() {
  EventBus::LegacyEvents::LegacyMenuViewShown.Raise();
  Fsm->ClearHistory();
  ServiceLocator::DevMenuService().SetDesiredState(DevMenuState::Menu);
  // Dereferences the menu view, so Enter needs DuringTransitionIn to have run.
  auto& selection = legacyMenuView->BoosterSelectionScreenController();
  selection.RequestFindMatch.Add(this, &LegacyMenuState::FindMatch);
  selection.RequestCancelFindMatch.Add(this, &LegacyMenuState::CancelFindMatch);
  EventBus::LegacyEvents::LegacyRequestStoreView.Add(this, &LegacyMenuState::ShowStore);
  EventBus::LegacyEvents::LegacyRequestMainView.Add(this, &LegacyMenuState::ShowMain);
  // Reads the flag and clears it in one step, so a second Enter on this state shows neither screen
  // again. The flag is used up even when no game config is there.
  if (std::exchange(showForNewUser, false)) {
    const auto game = ServiceLocator::DynamicGameData().GameConfig();
    if (game && game->User.EnableInfographic) ShowInfographic();
    if (game && game->User.ShowProfileAfterTutorial) ShowProfileEditor();
  }
  ServiceLocator::MusicService().ChangeTrack(Track::Menu);
}

// ---- Pages

// The bottom bar asks for it once more when it starts.
void LegacyMenuState::ShowMain() {
  // The menu page starts active, so a request at the start ends here and LegacyMenuViewShown isn't
  // raised a second time after Enter.
  if (legacyMenuView->Object().IsActive()) return;
  EventBus::LegacyEvents::LegacyMenuViewShown.Raise();
  legacyMenuView->Object().SetActive(true);
  legacyStoreView->Object().SetActive(false);
}

void LegacyMenuState::ShowStore() {
  EventBus::LegacyEvents::LegacyStoreShown.Raise();
  legacyMenuView->Object().SetActive(false);
  legacyStoreView->Object().SetActive(true);
}

void LegacyMenuState::ShowInfographic() {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::Infographic);
}

void LegacyMenuState::ShowProfileEditor() {
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::PlayerProfile, PlayerProfileEditorScreen::Properties{
                                     .SaveButtonClosesEditor = true, .AutoFocusOnNameEdit = true});
}

// ---- The search

void LegacyMenuState::FindMatch(bool vsBot) {
  // Passes this state as the listener, which is how the OnMatch calls below reach it.
  ServiceLocator::MatchmakingService().FindMatch(*this, vsBot);
  ServiceLocator::MusicService().ChangeTrack(Track::LookingForMatch, 0, true);
  // OnMatchFound subtracts this from its own time to get the duration of the search.
  startedMatchmakingTime = Time::Utc();
}

void LegacyMenuState::CancelFindMatch(std::function<void()> onCanceled) {
  // The callback runs only if the service really cancelled. Otherwise the booster selection hears
  // nothing and keeps the look for searching, as a match may still come. An empty callback is
  // allowed.
  if (ServiceLocator::MatchmakingService().CancelMatchmaking() && onCanceled) onCanceled();
}

void LegacyMenuState::OnMatchFound() {
  // While the relay counts as disconnected, a found match is ignored, and OnMatchReady does the
  // same, so no game starts from it.
  if (RelayMatchmaking::matchDisconnected) return;
  ServiceLocator::MusicService().Stop(true);
  msToFindMatch = static_cast<double>(Time::Utc() - startedMatchmakingTime);
  legacyMenuView->OnMatchFound();
}

void LegacyMenuState::OnRevealMatchInfo(std::shared_ptr<GameStartData> gameStartData) {
  const Asset<GameConfigAsset> map = gameStartData->GameConfig();
  // With an unknown map or one without mods there are no results to show, and the slot machine
  // isn't told to stop on any.
  if (!map || map->GameMods.empty()) return;
  legacyMenuView->OnRevealMatchInfo(
      ServiceLocator::BubbleSetService().BubbleSet().GameModsConfig->GetGameModDefinitions(
          map->GameMods));
}

// Completes the start data and starts the game. It relies on OnMatchFound having come first:
// without it msToFindMatch would still be 0 or belong to an earlier match.
void LegacyMenuState::OnMatchReady(std::shared_ptr<GameStartData> gameStartData) {
  if (RelayMatchmaking::matchDisconnected) return;
  // Taken from the view now, because the transition started below destroys it. The last click
  // still tells how this search was paid for.
  gameStartData->PaidWithCoins =
      legacyMenuView->BoosterSelectionScreenController().LastClickState() ==
      PlayButton::State::PlayWithCoins;
  gameStartData->MSToFindMatch = msToFindMatch;
  StartGame(std::move(gameStartData));
}

void LegacyMenuState::OnMatchError(const std::string& error) {
  // The dialog doesn't depend on this state: its button hides it through the service, without
  // capturing anything.
  const auto close = [] { ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Dialog); };
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::Dialog, ConfirmationPopup::DialogProperties{
                              .Message = error, .Title = "Oh no!", .OnPositive = close});
  // Brings the booster selection back to choosing behind the dialog, without waiting for it to be
  // closed.
  legacyMenuView->OnMatchError(error);
}

void LegacyMenuState::StartGame(std::shared_ptr<GameStartData> gameStartData) {
  // The first true is showVersus of the new state, so the match begins behind the transition that
  // the start data name.
  Fsm->TransitionToStateAwaitable(Make<GameplayState>(std::move(gameStartData), true), true);
}

// ---- Out

Task<> LegacyMenuState::DuringTransitionOut(CancelToken) {
  // LegacyMenuViewRemoved is raised last, so listeners find the views already destroyed and this
  // state off the event bus.
  DestroyViews();
  UnsubscribeEvents();
  EventBus::LegacyEvents::LegacyMenuViewRemoved.Raise();
  return {};
}

Task<> LegacyMenuState::PostTransitionOut(CancelToken) {
  // Waits for this step because DuringTransitionOut has destroyed the views by then.
  ServiceLocator::AssetManagerService().UnloadAllUnused();
  return {};
}

void LegacyMenuState::Dispose() {
  DestroyViews();
  UnsubscribeEvents();
}

// Can be called repeatedly: each reference is cleared after its object is destroyed, so a later
// call, such as the one from Dispose, skips it. A view that was never made is skipped too.
void LegacyMenuState::DestroyViews() {
  const auto destroy = [](auto& view) {
    if (view) view->Object().Destroy();
    view = nullptr;
  };
  destroy(legacyMenuView);
  destroy(legacyBottomBarView);
  destroy(legacyStoreView);
  destroy(legacyTopBarView);
}

// Covers only the event bus, which outlives this state. The two search requests belong to the
// controller inside the menu view.
void LegacyMenuState::UnsubscribeEvents() {
  EventBus::LegacyEvents::LegacyRequestStoreView.Remove(this, &LegacyMenuState::ShowStore);
  EventBus::LegacyEvents::LegacyRequestMainView.Remove(this, &LegacyMenuState::ShowMain);
}

}  // namespace client
