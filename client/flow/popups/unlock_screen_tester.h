#pragma once

#include <string>

#include "client/flow/popups/unlock_screen.h"
#include "engine/scene/type.h"
#include "simulation/schema/enums.h"

namespace client {

// Shows what players see when they unlock something.
class UnlockScreenTester : public Component {
 public:
  void TestBoosterUnlock(BoosterType booster) { show(UnlockType::Booster, base::NameOf(booster)); }
  void TestGameElementUnlock(const std::string& elementName) {
    show(UnlockType::GameElement, elementName);
  }
  void TestTitleUnlock(const std::string& titleId, bool equipSuccess);
  // There is nothing to show for a picture: the screen refuses it.
  void TestAvatarUnlock(const std::string& avatarId, bool equipSuccess);
  static void Describe(Type<UnlockScreenTester>& type);

 private:
  void showTitle(const std::string& titleId) { TestTitleUnlock(titleId, true); }
  void show(UnlockType kind, const std::string& id,
            UnlockScreen::Properties::SpecialActionClick special = {},
            const std::string& caption = "");
  UnlockScreen::Properties::SpecialActionClick answering(bool success);

  float specialActionResponseDelay = 0.5f;

  friend FIELDS_OF(UnlockScreenTester, Component, specialActionResponseDelay)
};

}  // namespace client
