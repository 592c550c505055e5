// What the client makes of the services outside: links that bring players, the support desk.
#include <gtest/gtest.h>

#include <fstream>

#include "base/test_folder.h"
#include "client/core/attribution/attribution_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/outside/attribution_events.h"
#include "client/core/services/test_services.h"
#include "client/core/support/support_ticket_service.h"
#include "client/names.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/identity/login_state.h"
#include "engine/data/preferences.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"
#include "protocol/purchase_stats.h"
#include "protocol/user_data.h"

namespace client {
namespace {

// An invitation from the launch link must be held back until the player is signed in, and redeemed
// once.
TEST(Attribution, InvitationsWaitForTheSignIn) {
  Engine engine;
  TestServices services;
  // Covers the decoding too: %C3%BC are the two bytes of "ü", the plus is a space, and "#top"
  // isn't part of the last value.
  AttributionLinks::LaunchAddress =
      "https://glimmora.example/invite?deep_link_sub1=Bl%C3%BCte+7&deep_link_sub2=Invite#top";
  AttributionService::InitializeAttribution({.DevKey = "key"});
  auto& service = services.Add<IAttributionService, AttributionService>(AttributionConfig());
  std::vector<std::string> redeemed;
  const auto subscription = EventBus::OnRedeemableInviteCodeAcquired.Add(
      [&](std::string code, std::string type) { redeemed.push_back(code + "/" + type); });
  // A failed sign-in must neither redeem the code nor lose it.
  EventBus::LoginStateChange.Raise(LoginState::Error);
  EXPECT_TRUE(redeemed.empty());
  EventBus::LoginStateChange.Raise(LoginState::LoggedIn);
  // The second sign-in finds nothing left to redeem, so the list below has a single entry.
  EventBus::LoginStateChange.Raise(LoginState::LoggedIn);
  EXPECT_EQ(redeemed, std::vector<std::string>{"Blüte 7/Invite"});
  // The bus outlives this test, while the handler writes to a local list.
  EventBus::OnRedeemableInviteCodeAcquired.Remove(subscription);
  service.Dispose();
}

TEST(Attribution, ItsKeyStartsTheEventsToo) {
  Engine engine;
  const base::TestFolder folder;
  Preferences::SetProfileFolder(folder.Path());
  // The empty key comes second, so it also has to switch off what the first one turned on. Both
  // rounds send the same event, and the file must hold one line.
  for (const char* key : {"key", ""}) {
    AttributionService::InitializeAttribution({.DevKey = key});
    AttributionEvents::SendEvent("GAME_5_ENDED", {});
  }
  std::ifstream file(folder / "attribution_events.jsonl");
  std::string line;
  EXPECT_TRUE(std::getline(file, line));
  EXPECT_FALSE(std::getline(file, line)) << "without a key: " << line;
  // The folder is a static setting, and the one used here goes away with the test.
  Preferences::SetProfileFolder("");
}

TEST(Attribution, LinksAreMadeOnlyWithAKey) {
  Engine engine;
  auto& links = SceneObject::New("links").Add<AttributionLinks>();
  links.SetInviteLinkTemplate("https://glimmora.example/i");
  // A template alone isn't enough: there is no key yet.
  EXPECT_EQ(links.GenerateInviteLink({{"a", "1"}}), std::nullopt);
  links.Initialize("key");
  const auto link = links.GenerateInviteLink({{"a", "1 & 2"}, {"b", "ü"}});
  // The space becomes %20 and the '&' %26. Left as it is, the '&' would end the value after "1 "
  // when the link is read back.
  EXPECT_EQ(link, "https://glimmora.example/i?a=1%20%26%202&b=%C3%BC");
  EXPECT_EQ(AttributionLinks::ParametersOf(*link),
            (AttributionLinks::Parameters{{"a", "1 & 2"}, {"b", "ü"}}));
}

// Follows the support desk from before it is ready until after the service is disposed.
TEST(SupportTickets, TellWhoAsks) {
  Engine engine;
  TestServices services;
  auto& data = services.Add<IDynamicGameData, TestGameData>();
  // The three numbers are the ids under which the desk gets the fields; they return as the keys of
  // ui.Fields.
  auto& support = services.Add<ISupportTicketService, SupportTicketService>(
      SupportTicketServiceConfig{.UserIDTag = 1, .DisplayNameTag = 2, .TotalSpendTag = 3});
  auto& client = *support.SupportDesk()->Find<SupportDeskClient>();
  auto& ui = *support.SupportDesk()->Find<SupportDeskUi>();
  support.LaunchSupportUI();
  EXPECT_FALSE(ui.IsOpen) << "it isn't initialised";

  // Status and updates are set before the event, so that its handler finds them in place.
  client.Status = SupportDeskClient::InitStatus::Initialized;
  client.Updates = true;
  client.Initialized.Raise();
  EXPECT_TRUE(support.HasSupportTicketUpdates());
  data.User = std::make_shared<UserData>();
  data.User->user_id = "u7";
  support.LaunchSupportUI();
  EXPECT_TRUE(ui.IsOpen);
  // The user has only an id, so the name is empty and the spending is "0"; the fields are sent all
  // the same.
  EXPECT_EQ(ui.Fields, (std::map<int64_t, std::string>{{1, "u7"}, {2, ""}, {3, "0"}}));

  client.Updates = false;
  // Closing the desk is what makes the service look for updates again.
  ui.Closed.Raise();
  EXPECT_FALSE(support.HasSupportTicketUpdates());

  // No expectation follows: after Dispose, a late event and another launch just have to pass
  // without harm.
  support.Dispose();
  ui.Closed.Raise();  // it may still speak until the frame is over
  support.LaunchSupportUI();
}

}  // namespace
}  // namespace client
