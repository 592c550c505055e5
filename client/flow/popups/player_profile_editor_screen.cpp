/*
 * Keeps the settings that a screen was shown with and hands them to the editor on each Show.
 * Without a record the earlier ones stay.
 */
#include "client/flow/popups/player_profile_editor_screen.h"

#include "client/presentation/screens/user_object.h"

namespace client {

REGISTER_TYPE(PlayerProfileEditorScreen)

void PlayerProfileEditorScreen::SetUserObject(const std::any& userObject) {
  if (const auto* record = RecordOf<Properties>(userObject)) props = *record;
}

void PlayerProfileEditorScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  playerProfileEditor->Init(props.SaveButtonClosesEditor, props.AutoFocusOnNameEdit);
}

}  // namespace client
