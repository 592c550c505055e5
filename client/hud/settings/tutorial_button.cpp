#include "client/hud/settings/tutorial_button.h"

#include "client/core/main/main.h"
#include "client/core/services/service_locator.h"
#include "client/flow/match/gameplay_state.h"
#include "client/online/host/i_game_host_service.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/scenes.h"

namespace client {

REGISTER_TYPE(TutorialButton)

void TutorialButton::Describe(Type<TutorialButton>& type) {
  type.Operation("OnClick", &TutorialButton::OnClick);
}

// From the menu and back to it: the account goes on saying that the tutorial is done, so this one may
// be given up.
void TutorialButton::OnClick() {
  ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Settings);
  FindInScenes<Main>()->Fsm()->TransitionToStateAwaitable(
      Make<GameplayState>(ServiceLocator::GameHostService().GetTutorialGameStartData(), true),
      true);
}

}  // namespace client
