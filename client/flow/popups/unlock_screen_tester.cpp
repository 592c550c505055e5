/*
 * Opens the unlock screen with made-up records, so that each kind can be looked at without earning
 * it. The public operations end in show, which builds the record and a callback that hides the
 * screen. For titles and avatars, answering supplies a special action that imitates a server: it
 * replies after a delay with a result fixed beforehand.
 */
#include "client/flow/popups/unlock_screen_tester.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

REGISTER_TYPE(UnlockScreenTester)

void UnlockScreenTester::Describe(Type<UnlockScreenTester>& type) {
  type.Operation("TestBoosterUnlock", &UnlockScreenTester::TestBoosterUnlock);
  type.Operation("TestGameElementUnlock", &UnlockScreenTester::TestGameElementUnlock);
  // Goes through showTitle, which takes just the id and lets equipping succeed.
  type.Operation("TestTitleUnlock", &UnlockScreenTester::showTitle);
}

void UnlockScreenTester::TestTitleUnlock(const std::string& titleId, bool equipSuccess) {
  show(UnlockType::Title, titleId, answering(equipSuccess), "Equip Now!");
}

void UnlockScreenTester::TestAvatarUnlock(const std::string& avatarId, bool equipSuccess) {
  show(UnlockType::Avatar, avatarId, answering(equipSuccess));
}

UnlockScreen::Properties::SpecialActionClick UnlockScreenTester::answering(bool success) {
  return [self = Ref(this), success](std::function<void(bool)> onAnswer) {
    // The button may be pressed after the tester has gone; then no answer is given. The delay is
    // read at the press, so a change to it counts for a screen that is already open.
    if (self)
      GenericExtensions::Delay(*self, self->specialActionResponseDelay,
                               [onAnswer, success] { onAnswer(success); });
  };
}

void UnlockScreenTester::show(UnlockType kind, const std::string& id,
                              UnlockScreen::Properties::SpecialActionClick special,
                              const std::string& caption) {
  // Captures nothing, so it still works if the tester is destroyed first.
  const auto close = [] { ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Unlock); };
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::Unlock, UnlockScreen::Properties{kind, id, close, std::move(special), caption});
}

}  // namespace client
