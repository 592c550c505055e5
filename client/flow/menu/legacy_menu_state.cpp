#include "client/flow/menu/legacy_menu_state.h"

#include "client/core/fsm/async_fsm.h"
#include "client/core/services/service_locator.h"
#include "client/flow/match/gameplay_state.h"
#include "client/online/host/i_game_host_service.h"

namespace client {

// Until there is a menu: the next match.
void LegacyMenuState::Enter() {
  Fsm->ClearHistory();
  Fsm->TransitionToStateAwaitable(
      Make<GameplayState>(ServiceLocator::GameHostService().GetLocalDevGameStartData(), false),
      false);
}

}  // namespace client
