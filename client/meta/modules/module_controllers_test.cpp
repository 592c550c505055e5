#include "client/core/events/event_bus.h"
#include "client/core/util/time_utils.h"
#include "client/meta/meta_test.h"
#include "client/meta/modules/inbox_controller.h"
#include "client/meta/modules/inbox_reading.h"
#include "client/meta/modules/rate_us_controller.h"
#include "client/meta/modules/share_invite_link_generator.h"
#include "client/meta/rewards/managed_rewards_screen.h"
#include "client/presentation/popups/confirmation_popup.h"

namespace client {
namespace {

using base::Json;

class ModuleControllersTest : public MetaTest {
 protected:
  static ModuleProtocol State(ModuleType type, const char* json, bool isNew = true) {
    return {type, true, {}, Json::Parse(json), isNew};
  }
};

// A message stays away from when its button was tapped until the backend has heard of it, even if an
// answer of before still has it.
TEST_F(ModuleControllersTest, AMessageIsShownUntilItWasRead) {
  const ModuleProtocol message =
      State(ModuleType::Inbox, R"({"Messages": [{"Id": "hello", "Text": "Hello!", "Claimable":
                                   {"Id": "h", "Rewards": [{"Type": 1, "Quantity": 5}]}}]})");
  InboxController inbox;
  inbox.SetProtocol(message);
  EXPECT_EQ(screens.Types(), std::vector{ScreenType::InboxPopup});
  const auto shown = std::any_cast<std::vector<InboxMessage>>(screens.UserObject);
  screens.HideScreen(ScreenType::InboxPopup, {}, true, {});
  InboxReading::Begin(shown.at(0));
  EXPECT_EQ(screens.Types(), std::vector{ScreenType::Rewards});
  inbox.SetProtocol(message);
  EXPECT_EQ(screens.Types(), std::vector{ScreenType::Rewards});
  EXPECT_TRUE(data.Read.empty());
  std::any_cast<ManagedRewardsScreen::Properties>(screens.UserObject).OnComplete();
  EXPECT_EQ(data.Read, std::vector<std::string>{"hello"});
  EXPECT_TRUE(screens.Types().empty());
}

// Once for each state, when the player is happy: rewards have just been collected.
TEST_F(ModuleControllersTest, ReviewsAreAskedForOnceForEachState) {
  RateUsController rateUs;
  const auto collect = [] { EventBus::OnRewardCollectionComplete.Raise(); };
  collect();
  rateUs.SetProtocol(State(ModuleType::RateUs, R"({"Show": true})"));
  rateUs.SetProtocol(State(ModuleType::RateUs, R"({"Show": true})"));
  EXPECT_TRUE(screens.Shown.empty());
  collect();
  collect();
  EXPECT_EQ(screens.Shown, std::vector{ScreenType::ReviewRequest});
  rateUs.SetProtocol(State(ModuleType::RateUs, R"({"Show": true})", false));  // only read again
  collect();
  EXPECT_EQ(screens.Shown.size(), 1u);
}

// Where there is no sheet for sharing, nothing else would show that the button did something.
TEST_F(ModuleControllersTest, ACopiedLinkIsToldOf) {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::ShareInviteLinkPopup);
  UiObject::New("popup").Add<ShareInviteLinkGenerator>().onInviteLinkGenerated("https://a.link");
  EXPECT_EQ(screens.Types(), std::vector{ScreenType::Dialog});
  const auto notice = std::any_cast<ConfirmationPopup::DialogProperties>(screens.UserObject);
  EXPECT_EQ(notice.Message, "The link has been copied.");
  notice.OnPositive();
  EXPECT_TRUE(screens.Types().empty());
}

}  // namespace
}  // namespace client
