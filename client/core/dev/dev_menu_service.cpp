/*
 * Opens the developers' menu from a gesture, a key or a direct call, and picks its page by who is
 * signed in. Without user data it shows the log page, a developer gets the desired page, and
 * another account is first asked whether it should become a developer's. isDevMenuOpen is set
 * while the menu or a question stands, and Update polls neither gesture nor key until a callback
 * or the end of a scene transition clears it.
 */
#include "client/core/dev/dev_menu_service.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/flow/popups/dev_menu_screen.h"
#include "client/names.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "engine/ui/input.h"
#include "protocol/user_data.h"

namespace client {

void DevMenuService::Activate() {
  isEnabled = true;
  gestureTracker.OnGestured.Add(this, &DevMenuService::OpenDevMenu);
  EventBus::FinalizeTransition.Add(this, &DevMenuService::closeDevMenuScreen);
}

void DevMenuService::Deactivate() {
  isEnabled = false;
  gestureTracker.OnGestured.Remove(this, &DevMenuService::OpenDevMenu);
  EventBus::FinalizeTransition.Remove(this, &DevMenuService::closeDevMenuScreen);
}

void DevMenuService::Update() {
  if (!isEnabled || isDevMenuOpen) return;
  gestureTracker.Update();
  if (Input::WentDown(config.OpenDevMenuKeyboardKey)) OpenDevMenu();
}

void DevMenuService::OpenDevMenu() {
  const auto userData = ServiceLocator::DynamicGameData().UserData();
  if (!userData) return showDevMenu(DevMenuState::Log);
  if (userData->isDev) return showDevMenu(DevMenuState::None);
  ask("Make Current User a Dev?", [this] {
    const auto onAnswer = [this] {
      const auto answered = ServiceLocator::DynamicGameData().UserData();
      if (answered && answered->isDev) return showDevMenu(DevMenuState::None);
      ask("Failed to make user a dev. Show a stripped down dev menu?",
          [this] { showDevMenu(DevMenuState::Log); });
    };
    // One lambda serves both success and failure, because it reads the outcome from the user data
    // fetched anew and not from which callback ran.
    ServiceLocator::DynamicGameData().SetUserAsDev(true, onAnswer, onAnswer);
  });
}

void DevMenuService::ask(const std::string& question, std::function<void()> onYes) {
  isDevMenuOpen = true;
  const auto close = [this] {
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Dialog);
    isDevMenuOpen = false;
  };
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::Dialog,
      ConfirmationPopup::DialogProperties{.Message = question,
                                          .Title = "",
                                          .OnPositive =
                                              [close, onYes = std::move(onYes)] {
                                                // close has to come first: onYes may show the next
                                                // question or the menu and set isDevMenuOpen again,
                                                // and a later close would hide that new dialog and
                                                // clear its flag.
                                                close();
                                                onYes();
                                              },
                                          .OnNegative = close});
}

void DevMenuService::showDevMenu(DevMenuState state) {
  // A given state wins over the desired one, so Log shows the log page even where the app has
  // asked for Game.
  const DevMenuState shown = state == DevMenuState::None ? desiredState : state;
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::DevMenu,
      DevMenuScreen::Properties{.Config = config.DevMenuConfigsByState.At(shown),
                                .OnHideCallback = [this] { isDevMenuOpen = false; }});
  isDevMenuOpen = true;
}

void DevMenuService::closeDevMenuScreen() {
  ServiceLocator::ScreenManagerService().HideScreen(ScreenType::DevMenu);
  isDevMenuOpen = false;  // also where a question went with its scene, unanswered
}

}  // namespace client
