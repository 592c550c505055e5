/*
 * Tests the confirmation service in a running match, by counting the popups in the scene and the
 * OnShow and OnHide events. One test covers repeated and replaced popups, the other what an answer
 * does.
 */
#include "client/core/events/event_bus.h"
#include "client/hud/launcher/two_step_confirmation_service.h"
#include "client/match/running_match_test.h"

namespace client {
namespace {

class TwoStepPopupTest : public RunningMatchTest {
 protected:
  TwoStepPopupTest() {
    shows = EventBus::TwoStepConfirmation::OnShow.Add([this] { ++shown; });
    hides = EventBus::TwoStepConfirmation::OnHide.Add([this] { ++hidden; });
  }
  // The events are static and the handlers hold this fixture, so they must not stay behind.
  ~TwoStepPopupTest() override {
    EventBus::TwoStepConfirmation::OnShow.Remove(shows);
    EventBus::TwoStepConfirmation::OnHide.Remove(hides);
  }
  void Show(BubbleType type, ITwoStepConfirmationService::Callback callback = {}) {
    popups.ShowTwoStepConfirmationPopup(std::move(callback), {1, 2, 3}, "",
                                        TwoStepEnabledButtons::Both, type);
  }
  // Finds those that are still shrinking as well, which is why the tests let frames pass before
  // they count.
  static std::vector<TwoStepConfirmationPopup*> Popups() {
    std::vector<TwoStepConfirmationPopup*> all;
    for (SceneObject* object : TopmostObjects())
      if (auto* popup = object->Find<TwoStepConfirmationPopup>()) all.push_back(popup);
    return all;
  }

  TwoStepConfirmationService& popups =
      services.Add<ITwoStepConfirmationService, TwoStepConfirmationService>(catalogue.BubbleSet());
  int shown = 0, hidden = 0;
  Subscription shows, hides;
};

TEST_F(TwoStepPopupTest, OneOfTheSameTypeStaysAndAnotherOneTakesItsPlace) {
  // With nothing up, a dismissal raises no event.
  popups.DismissTwoStepConfirmationPopup();
  EXPECT_EQ(hidden, 0);
  Show(BubbleType::Bomb);
  Show(BubbleType::Bomb);
  EXPECT_EQ(Popups().size(), 1u);
  // None is a type like the others here, so it replaces the bomb's popup.
  Show(BubbleType::None);
  Frames(60);
  EXPECT_EQ(Popups().size(), 1u);
  EXPECT_EQ(shown, 2);
  // Being replaced isn't being hidden.
  EXPECT_EQ(hidden, 0);
  popups.DismissTwoStepConfirmationPopup();
  Frames(60);
  EXPECT_TRUE(Popups().empty());
  EXPECT_EQ(hidden, 1);
}

TEST_F(TwoStepPopupTest, AnAnswerClosesItOnlyWhenItIsTaken) {
  bool isTaken = false;
  std::vector<bool> answers;
  Show(BubbleType::Bomb, [&](bool isConfirmed) {
    answers.push_back(isConfirmed);
    if (isTaken) popups.DismissTwoStepConfirmationPopup();  // callers may do that themselves
    return isTaken;
  });
  // The callback returns false, so the popup stays and can ask again.
  Popups()[0]->ConfirmClicked();
  Frames(60);
  ASSERT_EQ(Popups().size(), 1u);
  isTaken = true;
  Popups()[0]->RejectClicked();
  // The popup is still in the scene, but its callback was cleared when it was dismissed, so this
  // click adds no third answer.
  Popups()[0]->RejectClicked();  // while it shrinks
  Frames(60);
  EXPECT_TRUE(Popups().empty());
  EXPECT_EQ(answers, (std::vector{true, false}));
  // Both the callback and the popup's own closure dismiss it, yet the event comes once.
  EXPECT_EQ(hidden, 1);
}

}  // namespace
}  // namespace client
