/*
 * Checks the server from outside, through the calls a player makes: accounts and their tokens,
 * refused requests, member cards, deletion and the reward of a whole match. Each test has a server
 * of its own with a database in memory, and moves its clock by hand. Expected numbers follow from
 * the start values and rewards in the support header, not from the game's own tables. Get and Post
 * renew a token that has run out, so a test that wants to see the 401 uses Ask.
 */
#include "server/server.h"

#include <gtest/gtest.h>

#include "server/server_test_support.h"

namespace server {
namespace {

using namespace protocol;

TEST(Server, AnAccountIsThereTomorrow) {
  TestServer server;
  TestPlayer mila(server);
  EXPECT_TRUE(mila.User.IsNew);
  EXPECT_EQ(mila.User.coins, 100);
  EXPECT_EQ(mila.User.inventory.boosters.size(), 7u);
  EXPECT_EQ(mila.Booster("Exploder").Quantity, 10);
  EXPECT_TRUE(mila.Booster("Gunner").IsLocked);

  mila.Get("user/purchase-booster?type=Exploder");
  server.Now += 2 * Hour;  // the token has run out
  EXPECT_EQ(mila.Ask("GET", "user/sign-in", "").Code, 401);
  mila.RenewToken();
  mila.SignIn();
  EXPECT_FALSE(mila.User.IsNew);
  // The one purchase cost 5 of the 100 coins and raised the boosters from 10 to 11, and both
  // outlived the first token.
  EXPECT_EQ(mila.User.coins, 95);
  EXPECT_EQ(mila.Booster("Exploder").Quantity, 11);
  // Post answers a 401 by renewing the token with the true secret and asking once more; the
  // guessed secret in the body is still refused, so the 401 stays.
  EXPECT_EQ(
      mila.Post(TokenPath, ProtocolDeserializer::Serialize(TokenRequest{mila.Id, "guessed"})).Code,
      401);
}

TEST(Server, WhatIsntAllowedChangesNothing) {
  TestServer server;
  TestPlayer mila(server);
  struct Case {
    std::string Method, Path, Body;
    int Code;
  };
  std::string manyMembers = "{";  // thousands of them would hold up everybody else
  // With the name added below, the body has 102 members. The name itself would do, so the 400
  // comes from their number.
  for (int i = 0; i < 101; ++i) manyMembers += "\"" + std::to_string(i) + "\": null, ";
  // 400 is for a request that can't be read as it should be, 409 for one that is understood but
  // refused, 403 for developers' calls on a server without IsDevelopment, and 404 for unknown
  // paths.
  for (const Case& each : std::vector<Case>{
           {"POST", "member-card/update", manyMembers + R"("DisplayName": "Mila"})", 400},
           {"GET", "user/purchase-booster?type=Gunner", "", 409},
           {"GET", "user/purchase-booster?type=gunner", "", 400},
           {"GET", "user/booster/upgrade?type=Exploder", "", 409},
           {"POST", "member-card/update", R"({"DisplayName": "ab"})", 409},
           {"POST", "member-card/update", R"({"DisplayName": "a\u0007bc"})", 409},
           {"POST", "member-card/update", R"({"DisplayName": "a \u3164c"})", 409},
           {"POST", "member-card/update", R"({"DisplayName": "Mila\u202E"})", 409},
           {"POST", "member-card/update", R"({"DisplayName": "Mila", "Title": "Popper"})", 409},
           {"POST", "member-card/update", "{", 400},
           {"POST", "inbox/read", R"({"MessageId": "welcome-back"})", 409},
           {"POST", "inbox/queue", R"({"MessageId": "welcome-back"})", 409},
           {"POST", "redeem-code", R"({"Code": "none", "Type": "Invite"})", 409},
           {"POST", "user/report-game-start", R"({"GameID": "none", "BoosterType": 0})", 409},
           {"POST", "user/report-game-end", R"({"game_id": "none", "resolution": 1})", 409},
           {"GET", "debug/set-coins?coins=5000", "", 403},
           {"POST", "debug/add-trophies", R"({"Amount": 5000})", 403},
           {"GET", "nothing/here", "", 404},
           {"GET", "news/../boosters.json", "", 404},
       }) {
    const Answer answer = mila.Ask(each.Method, each.Path, each.Body);
    EXPECT_EQ(answer.Code, each.Code) << each.Path << " " << each.Body << ": " << answer.Reason;
    EXPECT_FALSE(ProtocolDeserializer::Deserialize<MessageResponse>(answer.Body).Error.empty());
  }
  const UserData before = mila.User;
  mila.SignIn();
  // Only the first sign-in calls the account new, so this one expected difference is evened out
  // before everything else is compared as text.
  mila.User.IsNew = before.IsNew;
  EXPECT_EQ(mila.User.ToString(), before.ToString());
}

TEST(Server, AMemberCardChangesWhatIsSent) {
  TestServer server;
  TestPlayer mila(server);
  const auto update = [&](const std::string& body) {
    return TestPlayer::Read<UserData>(mila.Post("member-card/update", body));
  };
  UserData user = update(R"({"DisplayName": "Mïla ☀", "Avatar": "Bee1"})");
  EXPECT_EQ(user.displayName, "Mïla ☀");
  EXPECT_EQ(user.ProfileImage, "Bee1");
  // A member left out keeps its value, so the avatar stays Bee1, while an explicit null empties
  // the title.
  user = update(R"({"DisplayName": "Mila", "Title": null})");
  EXPECT_EQ(user.AvatarId, "Bee1");
  EXPECT_EQ(user.TitleId, "");
}

TEST(Server, WhoIsDeletedIsGone) {
  TestServer server;
  TestPlayer mila(server);
  EXPECT_EQ(TestPlayer::Read<DeleteUserResponse>(mila.Get("user/delete-user")).Status,
            RequestStatus::Success);
  EXPECT_EQ(mila.Ask("GET", "user/sign-in", "").Code, 401);
  // The secret went with the account: the refused renewal has a code other than 200, which Read
  // turns into an exception.
  EXPECT_THROW(mila.RenewToken(), base::Error);
}

TEST(Server, TheRoomSaysWhoHasWon) {
  TestServer server(true);
  TestPlayer mila(server);
  const GameOverResolutionType seen = PlayAgainstBot(server, mila);
  const Models::GameStartData start{.GameID = mila.Room, .VsBot = true};
  const auto afterStart = TestPlayer::Read<UserData>(
      mila.Post("user/report-game-start", ProtocolDeserializer::Serialize(start)));
  // Reporting the start takes one of the 10 boosters; reporting the end, below, takes no other.
  EXPECT_EQ(afterStart.inventory.boosters[0].Quantity, 9);

  for (int time = 0; time < 2; ++time) {  // the second one changes nothing
    // The player claims a victory whatever happened, and the answer must still hold what the room
    // saw. After a real victory both rounds show 130 coins, not 160 in the second.
    const GameOverResponseData answer = mila.ReportEnd(GameOverResolutionType::Victory);
    EXPECT_EQ(answer.resolution, seen);
    const int32_t coins = answer.GetRewardValue(RewardType::Coins);
    EXPECT_EQ(coins, seen == GameOverResolutionType::Victory ? 30
                     : seen == GameOverResolutionType::Draw  ? 15
                                                             : 5);
    EXPECT_EQ(answer.UserData->coins, 100 + coins);
    EXPECT_EQ(answer.UserData->GamesPlayed, 1);
    EXPECT_EQ(answer.UserData->inventory.boosters[0].Quantity, 9);
    EXPECT_EQ(TestPlayer::RoadIn(*answer.Modules).RewardTrack->Progress,
              seen == GameOverResolutionType::Victory ? 20 : 0);
  }
}

}  // namespace
}  // namespace server
