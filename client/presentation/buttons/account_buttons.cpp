/*
 * Handlers that buttons call by name: one starts a login with the provider set on it, the other
 * shows and copies the user's id. Both get at the player through the dynamic game data.
 */
#include "client/presentation/buttons/account_buttons.h"

#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/ui/clipboard.h"

namespace client {

REGISTER_TYPE(AuthButton)
REGISTER_TYPE(CopyToClipboard)

void AuthButton::Describe(Type<AuthButton>& type) {
  // Authored events call the method by this name, so it has to match theirs.
  type.Operation("OnClick", &AuthButton::OnClick);
}
void AuthButton::OnClick() { ServiceLocator::DynamicGameData().Login(ProviderId); }

namespace {
std::string UserId() {
  const auto user = ServiceLocator::DynamicGameData().UserData();
  return user ? user->user_id : std::string();  // none before the sign-in
}
}  // namespace

void CopyToClipboard::Describe(Type<CopyToClipboard>& type) {
  type.Operation("CopyUserIdToClipboard", &CopyToClipboard::CopyUserIdToClipboard);
}
// The label gets the id once, at the start; copying asks for it anew.
void CopyToClipboard::OnStarted() { buttonText->SetText(textPrefix + UserId()); }
void CopyToClipboard::CopyUserIdToClipboard() { Clipboard::SetText(UserId()); }

}  // namespace client
