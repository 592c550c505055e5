/*
 * Covers the time from the start of a search until a match begins or the player goes back. Enter
 * builds the view and starts matchmaking with this state as the listener, whose answers then drive
 * the view, the music and the next state. The view lives as long as the state is current:
 * PreTransitionOut removes it on the way out.
 */
#include "client/flow/stars/looking_for_opponent_state.h"

#include "client/core/audio/i_music_service.h"
#include "client/core/fsm/async_fsm.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/flow/match/gameplay_state.h"
#include "client/match/bubble_set.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/matchmaking/i_matchmaking_service.h"
#include "client/online/matchmaking/relay_matchmaking.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "engine/scene/instantiate.h"

namespace client {

using LookingForOpponent::LookingForOpponentView;

void LookingForOpponentState::Enter() {
  view = Instantiate(Resources::Load<LookingForOpponentView>(ViewPath));
  view->RequestCancel.Add(this, &LookingForOpponentState::RequestCancel);
  view->Init(ServiceLocator::BubbleSetService()
                 .BubbleSet()
                 .BoosterPreviewConfig(LocalStorage::LastSelectedBooster())
                 .CatwalkCollection);
  ServiceLocator::MusicService().ChangeTrack(Track::LookingForMatch, 0, true);
  // Comes last, since the answers arrive at this object and OnMatchFound uses the view.
  ServiceLocator::MatchmakingService().FindMatch(*this, vsBot);
}

void LookingForOpponentState::OnMatchFound() {
  // After a disconnect, news of a match is ignored here and in OnMatchReady, so it can't start a
  // game.
  if (RelayMatchmaking::matchDisconnected) return;
  view->OnMatchFound();
  ServiceLocator::MusicService().Stop(true);
}

void LookingForOpponentState::OnMatchReady(std::shared_ptr<GameStartData> gameStartData) {
  if (RelayMatchmaking::matchDisconnected) return;
  Fsm->TransitionToStateAwaitable(Make<GameplayState>(std::move(gameStartData), true), false);
}

void LookingForOpponentState::OnMatchError(const std::string& error) {
  // Captures nothing, because the dialog outlasts this state, which goes back right below.
  const auto close = [] { ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Dialog); };
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::Dialog, ConfirmationPopup::DialogProperties{
                              .Message = error, .Title = "Oh no!", .OnPositive = close});
  Fsm->GoBackAwaitable();
}

void LookingForOpponentState::RequestCancel() {
  // If the search can't be cancelled any more, the state stays and the view listens for another
  // request.
  if (ServiceLocator::MatchmakingService().CancelMatchmaking())
    Fsm->GoBackAwaitable();
  else
    view->ListenToCancel();
}

Task<> LookingForOpponentState::PreTransitionOut(CancelToken) {
  // Removal is immediate, so there is nothing for the transition to wait for.
  RemoveView();
  return {};
}

void LookingForOpponentState::RemoveView() {
  if (view) view->Object().Destroy();
  // Together with the check above, this makes a second call harmless.
  view = nullptr;
}

}  // namespace client
