/*
 * Lets a player give up a running match. A click swaps the settings for a question; yes sends the
 * command and closes the screens, no brings the settings back. Whether the match still runs is
 * tested at creation, at the click and at the answer, as it can end in between.
 */
#include "client/hud/settings/concede_button.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/game_utils.h"
#include "client/match/match_frames.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "simulation/schema/commands.h"

namespace client {

REGISTER_TYPE(ConcedeButton)

void ConcedeButton::Describe(Type<ConcedeButton>& type) {
  type.Operation("OnClick", &ConcedeButton::OnClick);
}

void ConcedeButton::OnCreated() {
  // Set once, so a match that ends later leaves the button enabled; OnClick tests again for that.
  Object().Find<DefaultButton>()->SetInteractable(GameUtils::IsGameRunningAndNotEnded());
}

// The screen with this button is gone by the time of the answer.
void ConcedeButton::OnClick() {
  if (!GameUtils::IsGameRunningAndNotEnded()) return;
  // Concede is static and the other callback captures nothing, so neither needs the button.
  const ConfirmationPopup::DialogProperties question{
      .Message = DialogMessage, .Title = {}, .OnPositive = Concede, .OnNegative = [] {
        ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Dialog);
        ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::Settings);
      }};
  IScreenManager& screens = ServiceLocator::ScreenManagerService();
  screens.HideScreen(ScreenType::Settings);
  screens.ShowScreen(ScreenType::Dialog, question);
}

// The match may have ended while the player thought about it.
void ConcedeButton::Concede() {
  // Only the command depends on the match: the screens are closed in either case.
  if (GameUtils::IsGameRunningAndNotEnded())
    RunningMatch()->SendCommand(simulation::ConcedeCommand{});
  IScreenManager& screens = ServiceLocator::ScreenManagerService();
  screens.HideScreen(ScreenType::Dialog);
  screens.HideScreen(ScreenType::Settings);
}

}  // namespace client
