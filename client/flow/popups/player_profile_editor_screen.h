/*
 * Makes a managed screen of the profile editor. A record has to come before Show, which reads
 * props; without one, SaveButtonClosesEditor is true and AutoFocusOnNameEdit is false.
 */
#pragma once

#include "client/flow/popups/player_profile_editor.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

class PlayerProfileEditorScreen : public ManagedScreen {
 public:
  struct Properties {
    bool SaveButtonClosesEditor = true;
    bool AutoFocusOnNameEdit = false;
  };

  void SetUserObject(const std::any& userObject) override;
  void Show(bool instant = false, Action onComplete = {}) override;

 private:
  Ref<PlayerProfileEditor> playerProfileEditor;
  Properties props;

  friend FIELDS_OF(PlayerProfileEditorScreen, ManagedScreen, playerProfileEditor)
};

}  // namespace client
