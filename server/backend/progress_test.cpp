// What matches, days and claims do to an account.
#include <gtest/gtest.h>

#include <algorithm>

#include "protocol/leaderboard.h"
#include "protocol/module_data.h"
#include "server/backend/matches.h"
#include "server/server_test_support.h"

namespace server {
namespace {

using namespace protocol;

// A player whose matches end as the test wants it.
class Career : public testing::Test {
 protected:
  // Without a bot given, it plays the one that the road names at this moment, since another would
  // turn a victory into a defeat. The server gets the outcome through TakeMatch, under a new room
  // for each match.
  GameOverResponseData Play(GameOverResolutionType resolution, std::string bot = "") {
    if (bot.empty()) bot = mila.Road().Matchmaking->BotKey;
    mila.Room = "room-" + std::to_string(++matches);
    server.TakeMatch(
        {.Room = mila.Room,
         .Players = {{.User = mila.Id, .Resolution = resolution, .Bot = bot, .BotElo = 1000}}});
    // Whatever the report says.
    GameOverResponseData answer = mila.ReportEnd(GameOverResolutionType::Victory);
    // Keeps the player's copy current, so that tests can read coins and counts right after a
    // match.
    mila.User = *answer.UserData;
    return answer;
  }
  GameOverResponseData Win() { return Play(GameOverResolutionType::Victory); }
  GameOverResponseData Lose() { return Play(GameOverResolutionType::Defeat); }
  ClaimRewardContainer Claim(const std::vector<std::string>& ids) {
    auto answer = TestPlayer::Read<ClaimRewardContainer>(
        mila.Post("user/claim-reward", ProtocolDeserializer::Serialize(ClaimablesData{ids})));
    mila.User = *answer.UserData;
    return answer;
  }
  // As the menu does after each match.
  void ClaimAll() {
    // Asks the road for what is open instead of listing ids, so it also takes up leagues and modes
    // that trophies have just opened.
    std::vector<std::string> ids;
    for (const Claimable& claimable : mila.Road().Claimables()) ids.push_back(claimable.Id);
    Claim(ids);
  }
  // Reaches a threshold directly. It claims nothing, so the shown league moves only after
  // ClaimAll.
  void AddTrophies(int amount) {
    mila.Post("debug/add-trophies", ProtocolDeserializer::Serialize(IntegerAmountParam{amount}));
  }

  TestServer server{false, true};
  TestPlayer mila{server};
  int matches = 0;
};

// The defeat in the middle sends the count back to zero, which is why four victories leave only
// two in a row.
TEST_F(Career, ThreeVictoriesInARowStartAFire) {
  Win();
  Win();
  Lose();
  Win();
  Win();
  EXPECT_EQ(mila.Road().OnFire->Wins, 2);
  // The victory that lights the fire still pays the plain 20; doubling begins with the next one.
  EXPECT_EQ(Win().GetRewardValue(RewardType::Trophies), 20);
  OnFire fire = *mila.Road().OnFire;
  EXPECT_EQ(fire.Wins, 0);
  EXPECT_EQ(fire.EndsAt, server.Now + 300'000);

  // After 30 seconds 270,000 ms are left. The next victory fills the fire up to its limit of
  // 300,000, so it reports 30,000.
  server.Now += 30'000;
  GameOverResponseData answer = Win();
  EXPECT_EQ(answer.rewards[0].quantity, 40);
  EXPECT_EQ(answer.rewards[0].multiplier, "2");
  EXPECT_EQ(answer.GetRewardValue(RewardType::OnFire), 30'000);  // no more than five minutes
  Lose();
  EXPECT_GT(mila.Road().OnFire->EndsAt, server.Now);  // a defeat doesn't put it out
  // This lands exactly on the end of the fire, which no longer counts as burning.
  server.Now += 300'000;
  EXPECT_EQ(Win().GetRewardValue(RewardType::Trophies), 20);
}

// Checks the floor under trophies and the easier bot together, as both follow from defeats.
TEST_F(Career, DefeatsCostWhatTheLeagueSaysAndNeverTheLeague) {
  GameOverResponseData answer = Lose();
  EXPECT_EQ(answer.rewards.size(), 1u);  // Starter: coins alone
  EXPECT_EQ(answer.GetRewardValue(RewardType::Coins), 5);
  // Nothing is claimed here: bot and floor follow the trophies reached, not the league collected.
  AddTrophies(253);  // Rookie, from 250
  EXPECT_EQ(mila.Road().Matchmaking->BotKey, "middling");
  answer = Lose();
  EXPECT_EQ(answer.rewards[0].type, RewardType::Coins);
  // The reported loss is what was really taken: from 253 only 3 can go before the league's floor
  // of 250.
  EXPECT_EQ(answer.GetRewardValue(RewardType::Trophies), -3);
  EXPECT_EQ(mila.Road().Progress(), 250);
  EXPECT_EQ(mila.Road().Matchmaking->BotKey, "easy");  // after two in a row
  // One victory ends the row of defeats, so the league's own bot returns.
  Win();
  EXPECT_EQ(mila.Road().Matchmaking->BotKey, "middling");
  EXPECT_EQ(mila.User.GamesPlayed, 3);
  EXPECT_EQ(mila.User.wins, 1);
}

// Ten matches use up the tokens. An eleventh victory then counts as a defeat without coins.
TEST_F(Career, AMatchCostsItsToken) {
  for (int i = 0; i < 10; ++i) Win();
  EXPECT_EQ(mila.Booster("Exploder").Quantity, 0);
  EXPECT_EQ(mila.Booster("Exploder").Experience, 21);  // the first level is full
  const GameOverResponseData unpaid = Win();
  EXPECT_EQ(unpaid.resolution, GameOverResolutionType::Defeat) << "there was no token left";
  EXPECT_EQ(unpaid.GetRewardValue(RewardType::Coins), 0);
  // A fresh token rules out the earlier reason, so only the wrong bot can explain the defeat that
  // follows.
  mila.Get("user/purchase-booster?type=Exploder");
  EXPECT_EQ(Play(GameOverResolutionType::Victory, "rival").resolution,
            GameOverResolutionType::Defeat)
      << "against another bot than the road's";
}

TEST_F(Career, TheRoadPaysOnce) {
  // 45 trophies reach the milestones at 20 and 40, but not the one at 70.
  AddTrophies(45);
  TrophyRoadStateProtocol road = mila.Road();
  road.Init();
  ASSERT_EQ(road.Claimables().size(), 2u);
  // The first milestone was collected when the account was made.
  EXPECT_TRUE(road.RewardTrack->Milestones[0].IsCollected());
  EXPECT_EQ(
      road.RewardTrack->Milestones[static_cast<size_t>(road.RewardTrack->CycleIndex)].Threshold,
      3300);

  // The second round sends the same ids and must change nothing. Neither the unreached "road-70"
  // nor the unknown "nothing" makes the request fail; they are just left out.
  for (int time = 0; time < 2; ++time) {
    const ClaimRewardContainer answer = Claim({"road-20", "road-40", "road-70", "nothing"});
    EXPECT_EQ(answer.Claimables.size(), time == 0 ? 2u : 0u);
    EXPECT_EQ(mila.User.coins, 150);
    EXPECT_FALSE(mila.Booster("Piercer").IsLocked);
    EXPECT_EQ(mila.Booster("Piercer").Quantity, 5);
    EXPECT_TRUE(TestPlayer::RoadIn(*answer.Modules).Claimables().empty());
  }

  // Behind the track the pattern goes on, and what is reached of it can be claimed too.
  AddTrophies(3500);
  road = mila.Road();
  road.Init();
  EXPECT_EQ(road.RewardTrack->Milestones.back().Threshold, 3500);
  EXPECT_TRUE(road.RewardTrack->Milestones.back().IsCollectable());
  EXPECT_EQ(road.GetMilestone(road.TrackSize())->Threshold, 3600);
  ClaimAll();
  EXPECT_TRUE(mila.Road().Claimables().empty());
}

TEST_F(Career, ModesTakeTurnsByTheHour) {
  const auto mode = [&] { return mila.Road().Matchmaking->GameModeId; };
  EXPECT_EQ(mode(), "score");
  AddTrophies(250);
  // One claim opens both other modes. ClaimRoad sets the map for each in road order, so the later
  // one remains.
  ClaimAll();
  EXPECT_EQ(mode(), "multiplier");  // the last one that came, for the rest of the hour
  EXPECT_EQ(mila.Road().Matchmaking->MapIds.size(), 3u);
  std::vector<std::string> turns;
  for (int hour = 0; hour < 3; ++hour) {
    // Jumps to the exact moment that the road announces, which already belongs to the next hour.
    server.Now = mila.Road().MapRotationDate;
    turns.push_back(mode());
  }
  // "multiplier" is last in the list, so the first turn wraps round to "score".
  EXPECT_EQ(turns, (std::vector<std::string>{"score", "battle", "multiplier"}));
}

// Follows one season from its matches to its payment, with the clock moving both ways. The
// victories matter: a season without matches would leave nothing to pay.
TEST_F(Career, ASeasonEndsPaysOnceAndTheNextBegins) {
  for (int i = 0; i < 5; ++i) Win();
  AddTrophies(1000);
  // The end of the season pays by the collected league, so Silver has to be claimed before the
  // week is over.
  ClaimAll();
  const SeasonState first = *mila.Road().ActiveSeason;
  EXPECT_EQ(first.League->Id, LeagueID::Silver);
  const int64_t week = 7 * Day;
  server.Now += week;
  TrophyRoadStateProtocol road = mila.Road();
  const SeasonState* ended = road.LastSeasonClaimables();
  ASSERT_TRUE(ended);
  EXPECT_EQ(ended->SeasonId, first.SeasonId);
  // The player is alone on this board, so any season trophies make the first place.
  EXPECT_EQ(ended->GetRank(), 1);
  EXPECT_EQ(ended->Claimable->Rewards[0]->Quantity, 2000);  // the league's, and the first place's
  EXPECT_EQ(road.ActiveSeason->Trophies, 0);
  EXPECT_EQ(road.ActiveSeason->Rank, std::nullopt) << "nobody is first without trophies";
  EXPECT_NE(road.ActiveSeason->SeasonId, first.SeasonId);

  // Back and forth again: it stays one season.
  server.Now -= week;
  mila.Road();
  server.Now += week;
  const int32_t coins = mila.User.coins;
  // The first claim pays 2000 and the second nothing, so both rounds expect the same sum.
  for (int time = 0; time < 2; ++time) {
    EXPECT_FALSE(TestPlayer::RoadIn(*Claim({first.SeasonId}).Modules).LastSeasonClaimables());
    EXPECT_EQ(mila.User.coins, coins + 2000);
  }
  // A year without a match leaves nothing.
  server.Now += 52 * week;
  EXPECT_FALSE(mila.Road().LastSeasonClaimables());
  EXPECT_EQ(mila.Road().PreviousSeasons.size(), 1u);
}

TEST_F(Career, TheBoardPromisesOnlyWhatTheLeaguePays) {
  const auto promised = [&] {
    return TestPlayer::Read<LeaderboardData>(mila.Get("get-leaderboard"))
        .Modules.TrophyRoad.State.SeasonRewards.Rows;
  };
  // One trophy short of Silver. Bronze isn't ranked, so the board must not show prizes for places.
  AddTrophies(999);
  ClaimAll();
  EXPECT_EQ(mila.Road().LeagueData->Id, LeagueID::Bronze);
  EXPECT_TRUE(promised().empty());
  AddTrophies(1);
  // Reaching 1000 isn't enough; the league shown changes when its milestone is collected.
  ClaimAll();
  EXPECT_EQ(mila.Road().LeagueData->Id, LeagueID::Silver);
  ASSERT_EQ(promised().size(), 5u);
  EXPECT_TRUE(promised()[0].IsMine);
}

TEST_F(Career, WhatIsFreeTakesItsTime) {
  const auto collect = [&](const char* path) { return mila.Get(path).Code; };
  const char* const chest = "user/collect-chest";
  // A new account begins with three charges, so the fourth request is refused.
  for (int i = 0; i < 3; ++i) EXPECT_EQ(collect(chest), 200);
  EXPECT_EQ(collect(chest), 409);
  server.Now += 2 * Hour;
  EXPECT_EQ(collect(chest), 200);
  EXPECT_EQ(collect(chest), 409);
  server.Now -= 100 * Hour;  // the device's clock went back: nobody waits longer than once
  EXPECT_EQ(collect(chest), 409);
  // Without the limit in BringUpToDate the next charge would still be about 100 hours away.
  server.Now += 2 * Hour;
  EXPECT_EQ(collect(chest), 200);

  EXPECT_EQ(collect("user/collect-coins"), 200);
  EXPECT_EQ(collect("user/collect-coins"), 409);
  server.Now += 4 * Hour;
  EXPECT_EQ(collect("user/collect-coins"), 200);
  // Five a day are allowed, with no wait between them.
  for (int i = 0; i < 5; ++i) EXPECT_EQ(collect("user/collect-ad-rewards"), 200);
  EXPECT_EQ(collect("user/collect-ad-rewards"), 409);
  server.Now += Day;
  EXPECT_EQ(collect("user/collect-ad-rewards"), 200);
}

TEST_F(Career, AFriendIsWorthCoinsToBoth) {
  // Signs in again at each use, so the state is read fresh from the server.
  const auto stateOf = [](TestPlayer& player) {
    return ProtocolDeserializer::DeserializeProtocol<InviteFriendStateProtocol>(
        *player.SignIn().Modules->At(ModuleType::InviteFriend).StateToken);
  };
  const std::string code = stateOf(mila).ReferrerCode;
  const auto redeem = [&](TestPlayer& player, const std::string& which) {
    return player
        .Post("redeem-code",
              ProtocolDeserializer::Serialize(RedeemCodeRequestData{which, "Invite"}))
        .Code;
  };
  // The player's own code is refused.
  EXPECT_EQ(redeem(mila, code), 409);
  TestPlayer noah(server);
  EXPECT_EQ(redeem(noah, code), 200);
  // Repeating the same code succeeds but must not count twice; the single claimable on each side
  // below shows that.
  EXPECT_EQ(redeem(noah, code), 200);  // the answer got lost
  TestPlayer ines(server);
  // A player who has redeemed one friend's code can't redeem another's.
  EXPECT_EQ(redeem(noah, stateOf(ines).ReferrerCode), 409);
  ASSERT_EQ(stateOf(noah).Claimables.size(), 1u);
  ASSERT_EQ(stateOf(mila).Claimables.size(), 1u);
  // Invitations are claimed through the same call as the road's rewards.
  EXPECT_EQ(Claim({stateOf(mila).Claimables[0].Id}).Claimables.size(), 1u);
  EXPECT_EQ(mila.User.coins, 200);
  EXPECT_TRUE(stateOf(mila).Claimables.empty());
}

TEST_F(Career, WelcomeBackComesOnTheNextDay) {
  const auto messages = [&] {
    return ProtocolDeserializer::DeserializeProtocol<InboxStateProtocol>(
               *mila.SignIn().Modules->At(ModuleType::Inbox).StateToken)
        .Messages;
  };
  EXPECT_TRUE(messages().empty());
  // Mail is delivered at sign-in, which messages() does, so moving the clock is enough to bring
  // it.
  server.Now += 20 * Hour;
  ASSERT_EQ(messages().size(), 1u);
  // Reading it twice gives the coins once: the balance is 300 both times.
  for (int time = 0; time < 2; ++time)
    EXPECT_EQ(TestPlayer::Read<ReadMessageResponse>(
                  mila.Post("inbox/read", R"({"MessageId": "welcome-back"})"))
                  .UserData->coins,
              300);
  // This signs in once more. HadMail keeps the message that was read from being delivered again.
  EXPECT_TRUE(messages().empty());
}

TEST(Leaderboards, InsideTheGameOthersRiseWithTheSeason) {
  TestServer server(true);
  TestPlayer mila(server);
  const auto board = [&](const char* path) {
    return TestPlayer::Read<LeaderboardData>(mila.Get(path)).Modules.TrophyRoad.State;
  };
  const Leaderboards::State early = board("get-leaderboard");
  ASSERT_EQ(early.TopPlayers.size(), 3u);
  // The player must appear exactly once among the made-up ones, though without any trophies yet.
  const auto& nearby = early.NearbyPlayers;
  const auto me = std::ranges::find(nearby, true, &LeaderboardEntry::IsMe);
  ASSERT_NE(me, nearby.end());
  EXPECT_EQ(std::ranges::count(nearby, true, &LeaderboardEntry::IsMe), 1);
  // 36 minutes are about 0.36 percent of a seven-day season, worth some 5 of the 1500 trophies
  // that the best can reach. That is just enough for a step of five.
  server.Now += 30 * 60'000 + 6 * 60'000;
  EXPECT_GT(board("get-leaderboard").TopPlayers[0].Score, early.TopPlayers[0].Score);
  EXPECT_EQ(board("get-global-leaderboard").TopPlayers.size(), 3u);
}

// A developer's command decided the match. Among strangers it would save a lost one's trophies.
TEST(UnfairMatch, IsADefeatAmongStrangersAlone) {
  // The same unpaid victory is played on two servers that differ in whether the opponents are
  // strangers.
  for (const bool isAmongStrangers : {false, true}) {
    TestServer server(!isAmongStrangers, false, ":memory:", isAmongStrangers);
    TestPlayer mila(server);
    mila.Room = "room";
    server.TakeMatch({.Room = mila.Room,
                      .Players = {{.User = mila.Id,
                                   .Resolution = GameOverResolutionType::Victory,
                                   .Bot = mila.Road().Matchmaking->BotKey,
                                   .IsPaid = false}}});
    const GameOverResponseData end = mila.ReportEnd(GameOverResolutionType::Victory);
    EXPECT_EQ(end.resolution,
              isAmongStrangers ? GameOverResolutionType::Defeat : GameOverResolutionType::Victory);
    // Among strangers the match is counted as played and lost. Otherwise the victory is shown, but
    // it enters neither the games nor the wins.
    EXPECT_EQ(end.UserData->GamesPlayed, isAmongStrangers ? 1 : 0);
    EXPECT_EQ(end.UserData->wins, 0);
  }
}

}  // namespace
}  // namespace server
