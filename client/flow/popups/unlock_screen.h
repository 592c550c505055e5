// Celebrates what the player has just unlocked: a game element, a title or a character.
//
// It doesn't hide itself: OnComplete does.
#pragma once

#include <functional>
#include <string>

#include "client/presentation/screens/managed_screen.h"

namespace client {

enum class UnlockType { GameElement, Title, Avatar, Booster };
ENUM_NAMES(UnlockType, GameElement, Title, Avatar, Booster)

class UnlockScreen : public ManagedScreen {
 public:
  struct Properties {
    // Does what the second button offers, and then says whether that worked.
    using SpecialActionClick = std::function<void(std::function<void(bool isSuccessful)>)>;

    client::UnlockType UnlockType = client::UnlockType::GameElement;
    std::string UnlockId;  // a game element, a title, or the name of a BoosterType
    std::function<void()> OnComplete;
    SpecialActionClick OnSpecialActionClicked;  // none: one button only
    std::string SpacialButtonTitle;
  };

 private:
  friend FIELDS_OF(UnlockScreen, ManagedScreen)
};

}  // namespace client
