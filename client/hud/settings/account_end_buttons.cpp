/*
 * Ends the use of an account on this device, by logging out or by deletion. Guests are asked
 * before a logout and everybody before a deletion, in a dialog that takes the place of the
 * settings. The answers come as callbacks that work through the service locator alone, and a no
 * leads back to the settings.
 */
#include "client/hud/settings/account_end_buttons.h"

#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "client/presentation/popups/error_screen.h"

namespace client {
namespace {

IScreenManager& Screens() { return ServiceLocator::ScreenManagerService(); }

// Both the direct way and a guest's yes end here.
void LogOut() {
  ServiceLocator::DynamicGameData().Logout();
  LocalStorage::Clear();
}

// The dialog is a parameter because logout and deletion use different screens.
void BackToSettings(ScreenType dialog) {
  Screens().HideScreen(dialog);
  Screens().ShowScreen(ScreenType::Settings);
}

// Only a deletion that was carried out ends the account on this device.
void DeleteAccount() {
  Screens().HideScreen(ScreenType::DeleteAccountDialog);
  Screens().ShowScreen(ScreenType::OutOfFocusCover);
  // The first callback runs when the account is deleted, the second when that failed. A failure
  // leaves the stored data and the login as they are, takes the cover away and shows an error.
  ServiceLocator::DynamicGameData().DeleteAccount(
      [] {
        LocalStorage::Clear();
        ServiceLocator::DynamicGameData().Logout();
      },
      [] {
        Screens().HideScreen(ScreenType::OutOfFocusCover);
        Screens().ShowScreen(ScreenType::Error,
                             ErrorScreen::Properties{
                                 .Message = "Your account couldn't be deleted. Please try again.",
                                 .ButtonText = {},
                                 .Restart = false});
      });
}

}  // namespace

REGISTER_TYPE(LogoutButton)
REGISTER_TYPE(DeleteAccountButton)

void LogoutButton::Describe(Type<LogoutButton>& type) {
  type.Operation("OnClick", &LogoutButton::OnClick);
}
void DeleteAccountButton::Describe(Type<DeleteAccountButton>& type) {
  type.Operation("OnClick", &DeleteAccountButton::OnClick);
}

// The screens with these buttons are gone by the time of the answer.
void LogoutButton::OnClick() {
  // Reads the provider from the local storage, so it has to come before LogOut, which clears that.
  // Anyone but a guest is logged out without a question.
  if (LocalStorage::LastUsedProviderID() != "guest") return LogOut();
  // Neither callback captures the button, so they don't depend on its life.
  const ConfirmationPopup::DialogProperties question{
      .Message = dialogMessage,
      .Title = title,
      .OnPositive =
          [] {
            LogOut();
            Screens().HideScreen(ScreenType::Dialog);
          },
      .OnNegative = [] { BackToSettings(ScreenType::Dialog); }};
  Screens().HideScreen(ScreenType::Settings);
  Screens().ShowScreen(ScreenType::Dialog, question);
}

void DeleteAccountButton::OnClick() {
  Screens().HideScreen(ScreenType::Settings);
  // The deletion itself starts only from this dialog's yes.
  Screens().ShowScreen(
      ScreenType::DeleteAccountDialog,
      ConfirmationPopup::DialogProperties{
          .Message = {}, .Title = {}, .OnPositive = DeleteAccount, .OnNegative = [] {
            BackToSettings(ScreenType::DeleteAccountDialog);
          }});
}

}  // namespace client
