// Rooms, and what comes of the matches in them.
#include "server/rooms/rooms.h"

#include <gtest/gtest.h>

#include "base/log.h"
#include "server/server_test_support.h"
#include "simulation/schema/commands.h"

namespace server {
namespace {

using namespace protocol;

// Each case names the text and what its statements say of the same two listed values. With C0 =
// 1000 the range up to 999.5 fails and the one from 850 to 1150 fits, hence false and true. A
// property that isn't listed makes its statement fail instead of throwing.
TEST(LobbyFilter, IsASmallLanguage) {
  const PropertyTable listed{{"C0", 1000.0f}, {"C2", 1}};
  struct Case {
    std::string Text;
    std::vector<bool> Fits;
  };
  for (const Case& each : std::vector<Case>{
           {"", {}},
           {"C0 BETWEEN 900 AND 1100 AND C2 = 1;", {true}},
           {"C0 BETWEEN 900 AND 999.5 AND C2 = 1;C0 BETWEEN 850 AND 1150 AND C2 = 1;",
            {false, true}},
           {"C0 BETWEEN 900 AND 1100 AND C2 = 0;", {false}},
           {"C0 BETWEEN 900 AND 1100 AND other = 1;", {false}},
       }) {
    const LobbyFilter filter(each.Text);
    // Fits also gives the number of statements expected. The test has to stop here if it differs,
    // or the loop below would read past the end of the vector.
    ASSERT_EQ(filter.Count(), each.Fits.size()) << each.Text;
    for (size_t i = 0; i < filter.Count(); ++i)
      EXPECT_EQ(filter.Fits(i, listed), each.Fits[i]) << each.Text;
  }
  // Each of these is refused as a whole when the filter is made: a missing semicolon, a number in
  // a name's place, OR, foreign text after a good statement, words as bounds, and four statements.
  for (const char* text :
       {"C0 BETWEEN 1 AND 2", "1 = 1;", "C0 BETWEEN 1 AND 2 OR 1 = 1;",
        "C0 BETWEEN 1 AND 2; DROP TABLE accounts;", "C0 BETWEEN a AND b;",
        "C0 BETWEEN 1 AND 2;C0 BETWEEN 1 AND 2;C0 BETWEEN 1 AND 2;C0 BETWEEN 1 AND 2;"})
    EXPECT_THROW(LobbyFilter{text}, base::Error) << text;
}

class RoomsTest : public testing::Test {
 protected:
  // Fits a room that lists, say, C0 = 1000 and C2 = 0.
  static constexpr const char* Anybody = "C0 BETWEEN 900 AND 1100 AND C2 = 0;";

  // Both in one room, started.
  void Meet(const std::string& mode = "score") {
    // Mila joins first, so the room is hers and Noah has to find it. Both must be in before the
    // start, which fixes who plays. Connecting anew each time lets a test call this more than
    // once.
    mila.Connect();
    noah.Connect();
    const std::string room = mila.Join(Anybody, false);
    ASSERT_EQ(noah.Join(Anybody, false), room);
    mila.SetStart(mode);
  }
  // To the match's end, or so many steps of it.
  void Play(TestDevice& first, TestDevice& second, int steps = 30'000) {
    // 30'000 steps of a sixtieth of a second are 500 seconds of the server's time. The loop also
    // ends when the steps run out, so a test that needs the end has to ask IsOver itself.
    for (int step = 0; step < steps && !(first.IsOver() && second.IsOver()); ++step) {
      first.Step();
      second.Step();
      server.Update(1.0 / 60);
    }
  }

  // The players hold on to the server, so it is declared before them and destroyed after them.
  TestServer server;
  TestPlayer mila{server}, noah{server};
};

TEST_F(RoomsTest, TwoPlayTheSameMatch) {
  Meet();
  const simulation::MatchSetup setup = SetUpTestMatch("score", mila.Room, "");
  TestDevice first(server, mila, setup, {0}), second(server, noah, setup, {1});
  Play(first, second);
  ASSERT_TRUE(first.IsOver() && second.IsOver());
  // Both claim a victory, which can't be true of both. The answers have to follow the match's own
  // state and not the claims.
  const auto a = mila.ReportEnd(GameOverResolutionType::Victory);
  const auto b = noah.ReportEnd(GameOverResolutionType::Victory);
  const auto& state = first.Verified()->Global().GameResolutionState;
  // The same winner read from either seat, with a draw where there is none.
  const auto expected = [&](int seat) {
    return state.Winner.IsNone()         ? GameOverResolutionType::Draw
           : state.Winner.Seat() == seat ? GameOverResolutionType::Victory
                                         : GameOverResolutionType::Defeat;
  };
  EXPECT_EQ(a.resolution, expected(0));
  EXPECT_EQ(b.resolution, expected(1));
  // What one gains the other loses.
  EXPECT_FLOAT_EQ(a.EloDelta, -b.EloDelta);
}

TEST_F(RoomsTest, WhoeverStaysToTheEndHasWon) {
  Meet();
  const simulation::MatchSetup setup = SetUpTestMatch("score", mila.Room, "");
  TestDevice first(server, mila, setup, {0}), second(server, noah, setup, {1});
  // Mila plays for 600 steps, ten seconds, then her line breaks, and at step 900 she signs in
  // anew. Noah goes on stepping alone, for at most 1000 seconds, until his match is over.
  for (int step = 0; step < 60'000 && !second.IsOver(); ++step) {
    if (step < 600) first.Step();
    if (step == 600) server.Server.Disconnect(mila.Connection);
    if (step == 900) {  // she has begun anew: that pays her at once, while Noah plays on
      mila.SignIn();
      EXPECT_EQ(mila.User.coins, 105);
      EXPECT_EQ(mila.User.GamesPlayed, 1);
    }
    second.Step();
    server.Update(1.0 / 60);
  }
  ASSERT_TRUE(second.IsOver());
  const auto winner = noah.ReportEnd(GameOverResolutionType::Victory);
  // She claims a victory too, long after she was paid, and still gets the defeat.
  const auto loser = mila.ReportEnd(GameOverResolutionType::Victory);
  EXPECT_EQ(winner.resolution, GameOverResolutionType::Victory);
  EXPECT_EQ(loser.resolution, GameOverResolutionType::Defeat);
  EXPECT_FLOAT_EQ(winner.EloDelta, -loser.EloDelta);  // both against what the other one came with
}

// Mila gives up on an opponent whose game stands still. He wakes up, and plays on against nobody.
TEST_F(RoomsTest, AMatchThatNeverBeganCostsNobodyAnything) {
  Meet();
  // The accounts know of this match from both players, so its later silence isn't because nobody
  // reported it.
  for (TestPlayer* player : {&mila, &noah}) {
    const Models::GameStartData start{.GameID = player->Room};
    EXPECT_EQ(player->Post("user/report-game-start", ProtocolDeserializer::Serialize(start)).Code,
              200);
  }
  const simulation::MatchSetup setup = SetUpTestMatch("score", mila.Room, "");
  TestDevice first(server, mila, setup, {0}), second(server, noah, setup, {1});
  for (int step = 0; step < 30'000 && !second.IsOver(); ++step) {
    if (step < 1200) first.Step();
    // Noah takes one step at the start and none until Mila has left at step 1200, twenty seconds
    // later. From then on he steps alone until his game is over.
    if (step < 1 || step > 1200) second.Step();
    if (step == 1200) mila.Say({.Kind = RoomRequestKind::Leave});
    server.Update(1.0 / 60);
  }
  EXPECT_EQ(noah.ReportEnd(GameOverResolutionType::Victory).rewards.size(), 0u);
  for (TestPlayer* player : {&mila, &noah}) {
    const UserData before = player->User;
    player->SignIn();
    // Taken over from before, so that the comparison of the whole text leaves out this one field.
    // All else, such as coins and games played, has to be the same.
    player->User.IsNew = before.IsNew;
    EXPECT_EQ(player->User.ToString(), before.ToString());
  }
}

// Noah plays as a bot would. That costs him the match, and Mila nothing.
TEST_F(RoomsTest, ACheatLosesAlone) {
  Meet();
  const simulation::MatchSetup setup = SetUpTestMatch("score", mila.Room, "");
  // A copy of the honest set-up in which just the bot's settings of seat 1 differ. Mila's device
  // keeps the honest one, so the two don't run the same match.
  simulation::MatchSetup changed = setup;
  changed.Players[1].BotConfig = SetUpTestMatch("score", mila.Room, "easy").Players[1].BotConfig;
  TestDevice first(server, mila, setup, {0}), second(server, noah, changed, {1});
  Play(first, second);
  // Both claim the victory, and it goes to the one who brought the honest set-up.
  EXPECT_EQ(mila.ReportEnd(GameOverResolutionType::Victory).resolution,
            GameOverResolutionType::Victory);
  EXPECT_EQ(noah.ReportEnd(GameOverResolutionType::Victory).resolution,
            GameOverResolutionType::Defeat);
}

TEST_F(RoomsTest, NobodyPlaysForBoth) {
  Meet();
  // One device sends for both seats of a match between two people. The refusal comes as an
  // exception out of a step or an update, within the hundred steps.
  TestDevice greedy(server, mila, SetUpTestMatch("score", mila.Room, ""), {0, 1});
  const auto play = [&] {
    for (int step = 0; step < 100; ++step) {
      greedy.Step();
      server.Update(1.0 / 60);
    }
  };
  EXPECT_THROW(play(), base::Error);
}

TEST_F(RoomsTest, WhoComesBackLeavesTheRoomInBetween) {
  mila.Connect();
  const std::string first = mila.Join();
  // The match has to be started, or the broken line would cost her the place she comes back to.
  mila.SetStart("score");
  server.Server.Disconnect(mila.Connection);
  mila.Connect();
  // A second room, which Rejoin has to leave for her.
  mila.Join();
  mila.Say({.Kind = RoomRequestKind::Rejoin, .UserId = mila.Id + "-guid", .RoomName = first});
  EXPECT_EQ(mila.Events().back().Room->Name, first);
  mila.Say({.Kind = RoomRequestKind::Leave});
  // This counts the room in between as well: had Rejoin left her in it, it would still be there.
  EXPECT_FALSE(server.Server.UpdateRooms(0.01));  // no room is left
}

TEST_F(RoomsTest, NobodyFillsTheMemoryWithProperties) {
  mila.Connect();
  mila.Join();
  // The first round's empty values run into the limit of 100 entries, as 200 different keys are
  // tried. The second round sends the same keys with 1000 characters each. All of it is some 400
  // KB, well below the 4 MB after which the line would be closed and the answers stop.
  for (const RoomRequestKind kind : {RoomRequestKind::SetRoom, RoomRequestKind::SetMember})
    for (const size_t size : {0, 1000}) {  // too many, and too long ones
      for (int i = 0; i < 200; ++i)
        mila.Say(
            {.Kind = kind, .Properties = {{"key " + std::to_string(i), std::string(size, 'x')}}});
      EXPECT_EQ(mila.Events().back().Code, RoomError::Unreadable);
      // A key that is already there takes no further entry, so a full table can still be changed.
      mila.Say({.Kind = kind, .Properties = {{"key 1", "5"}}});  // what is there can still change
      EXPECT_EQ(mila.Events().back().Code, RoomError::None);
    }
}

TEST_F(RoomsTest, NoMatchBeginsWithoutTheAccountsKnowingOfIt) {
  mila.Connect();
  RoomRequest join{.Kind = RoomRequestKind::Join,
                   .MatchVersion = simulation::MatchVersion(*TestMatchAssets()),
                   .Options = RoomOptions()};
  // The room is made with the mark of a started match already set. Joining reports no match to the
  // accounts, so this mark must not start one.
  join.Options->CustomRoomProperties = {{RoomProperty::Started, true}};
  mila.Say(join);
  const Models::GameStartData start{.GameID = mila.Events().back().Room->Name};
  // Nor may an unrelated change, which finds the mark among the room's properties. The start that
  // counts is the next line's, as it comes in a SetRoom of its own and is reported.
  mila.Say({.Kind = RoomRequestKind::SetRoom, .Properties = {{"key", 1}}});
  mila.SetStart("score");
  EXPECT_EQ(mila.Post("user/report-game-start", ProtocolDeserializer::Serialize(start)).Code, 200);
}

// Each match that begins is written down. Its sender waits for that, not everybody else.
TEST_F(RoomsTest, AFloodOfMatchesWaitsForTheAccounts) {
  mila.Connect();
  bool isTaken = false;
  server.Server.Receive(mila.Connection, {"{}", true}, [&] { isTaken = true; });
  // Updating the rooms alone doesn't release the sender. The callback runs once the accounts have
  // had their turn.
  server.Server.UpdateRooms(0);
  EXPECT_FALSE(isTaken);
  server.Server.UpdateAccounts();
  EXPECT_TRUE(isTaken);
}

TEST_F(RoomsTest, AFloodEnds) {
  bool hasEnded = false;
  const int line = server.Server.Connect([](Message) {}, [&] { hasEnded = true; });
  // The account must be known before the flood begins, since texts that come earlier are dropped
  // without being counted.
  server.Server.Receive(line, {mila.Token, true});
  server.Update();
  // Spaces are no request, but refused texts count too. To pass 4 MB within 300 messages, each has
  // to have more than 13'981 bytes.
  for (int i = 0; i < 300 && !hasEnded; ++i) {
    server.Server.Receive(line, {std::string(MaxRoomTextSize, ' '), true});
    server.Update();
  }
  EXPECT_TRUE(hasEnded);
}

// Each of these would hold up all matches, or close the lobby to whoever comes next.
TEST_F(RoomsTest, NobodyComesInWithMoreThanOthersCanBear) {
  const auto many = [](int count) {
    PropertyTable table;
    for (int i = 0; i < count; ++i) table.Add("key " + std::to_string(i));
    return table;
  };
  // Eleven, one more than a room may list. It is the number that counts, so the same key will do.
  std::vector<std::string> keys(11, "C0");
  std::string conditions = Anybody;
  // Takes off the semicolon, so that the statement can go on. Its own two conditions and the nine
  // added make eleven.
  conditions.pop_back();
  for (int i = 0; i < 9; ++i) conditions += " AND C2 = 0";
  struct Case {
    std::string Name;
    std::function<void(RoomRequest&)> Change;
  };
  // Each case goes just beyond one limit and leaves the rest of the request in order.
  for (const Case& each : std::vector<Case>{
           {"properties of the member", [&](auto& join) { join.Properties = many(101); }},
           {"properties of the room",
            [&](auto& join) { join.Options->CustomRoomProperties = many(101); }},
           {"listed properties",
            [&](auto& join) { join.Options->CustomRoomPropertiesForLobby = keys; }},
           {"conditions", [&](auto& join) { join.Filter = conditions + ";"; }},
           {"a long text", [&](auto& join) { join.UserId = std::string(16 << 10, 'x'); }},
       }) {
    mila.Connect();
    RoomRequest join{.Kind = RoomRequestKind::Join,
                     .MatchVersion = simulation::MatchVersion(*TestMatchAssets()),
                     .Options = RoomOptions()};
    each.Change(join);
    mila.Say(join);
    EXPECT_EQ(mila.Events().back().Code, RoomError::Unreadable) << each.Name;
  }
}

TEST_F(RoomsTest, ALineThatDoesntSayWhoseItIsEnds) {
  int ends = 0;
  const auto connect = [&] { return server.Server.Connect([](Message) {}, [&] { ++ends; }); };
  // This line says nothing at all, while the next one brings a good token. After 29 seconds both
  // are open, and the thirtieth ends the silent one alone.
  connect();
  server.Server.Receive(connect(), {mila.Token, true});
  server.Update(29);
  EXPECT_EQ(ends, 0);
  server.Update(1);
  EXPECT_EQ(ends, 1);
  // A token that is no good doesn't wait for the 30 seconds: the line ends as soon as the answer
  // is there.
  server.Server.Receive(connect(), {"guessed", true});
  server.Update();
  EXPECT_EQ(ends, 2);
}

TEST_F(RoomsTest, ASearchFindsWhatARoomListsNow) {
  mila.Connect();
  noah.Connect();
  mila.Join(Anybody, false);
  // C2 is one of the listed properties and its new value has to reach the search. The other key is
  // set in the room but not listed.
  mila.Say({.Kind = RoomRequestKind::SetRoom, .Properties = {{"C2", 5}, {"secret", 1}}});
  // Where nothing fits, Noah gets a room of his own, and leaves it again with his next search. So
  // the three searches don't disturb each other.
  EXPECT_NE(noah.Join("C0 BETWEEN 900 AND 1100 AND secret = 1;", false), mila.Room);
  EXPECT_NE(noah.Join(Anybody, false), mila.Room);
  EXPECT_EQ(noah.Join("C0 BETWEEN 900 AND 1100 AND C2 = 5;", false), mila.Room);
}

TEST_F(RoomsTest, NobodyMeetsThemselves) {
  TestPlayer second(server, mila.Id, mila.Secret);
  mila.Connect();
  second.Connect();
  // Either call may run first. Whoever comes second finds just a room of their own account, and
  // opens another.
  EXPECT_NE(mila.Join(Anybody, false), second.Join(Anybody, false));
}

// Or a script would enter each room, or open some that others find, and leave: nobody would play.
TEST_F(RoomsTest, WhoeverMeetsOthersInVainIsAloneForAMinute) {
  // The other player is new each time, so only the one under test gathers meetings. Both leave at
  // once, which makes each of them a meeting in vain.
  const auto enters = [&](TestPlayer& player) {  // somebody's room
    player.Say({.Kind = RoomRequestKind::Leave});
    TestPlayer other(server);
    other.Connect();
    other.Join(Anybody, false);
    const bool hasMet = player.Join(Anybody, false) == other.Room;
    other.Say({.Kind = RoomRequestKind::Leave});
    return hasMet;
  };
  mila.Connect();
  // Three such meetings are allowed, and the fourth search ends in a room of her own.
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(enters(mila)) << i;
  EXPECT_FALSE(enters(mila));
  noah.Connect();
  // It works both ways: Noah has met nobody in vain, but her room isn't offered to him either.
  EXPECT_NE(noah.Join(Anybody, false), mila.Room);
  for (TestPlayer* player : {&mila, &noah}) player->Say({.Kind = RoomRequestKind::Leave});

  PlayAgainstBot(server, mila, 600);  // as always, and clears nothing
  EXPECT_FALSE(enters(mila));
  server.Update(61);
  // A minute later one meeting is granted again, not three: the next one fails at once.
  EXPECT_TRUE(enters(mila));
  EXPECT_FALSE(enters(mila));

  // A match that is left at once was no match. Nor is one whose other player is away.
  for (const auto& [steps, isAway] : {std::pair(60, false), {2000, true}, {2000, false}}) {
    mila.Say({.Kind = RoomRequestKind::Leave});
    server.Update(61);
    Meet();
    const simulation::MatchSetup setup = SetUpTestMatch("score", mila.Room, "");
    TestDevice first(server, mila, setup, {0}), second(server, noah, setup, {1});
    Play(first, second, 60);
    if (isAway) server.Server.Disconnect(noah.Connection);
    Play(first, second, steps - 60);
    const bool wasPlayed = steps == 2000 && !isAway;
    for (int i = 0; i < 3; ++i) EXPECT_EQ(enters(mila), wasPlayed) << steps << " " << i;
  }
}

// Two accounts of one player: one gives up, leaves or is caught cheating at once, again and again.
TEST_F(RoomsTest, EarlyVictoriesPayThreeTimesADay) {
  enum Way { GivesUp, Leaves, Cheats };
  const auto win = [&](Way way) {
    server.Update(61);  // after so many such matches they wouldn't meet
    Meet();
    const simulation::MatchSetup setup = SetUpTestMatch("score", mila.Room, "");
    simulation::MatchSetup others = setup;
    // Noah's own copy of his record, which Mila's set-up contradicts.
    if (way == Cheats) others.Players[1].BubblesToFullyCharge = 1;
    TestDevice first(server, mila, setup, {0}), second(server, noah, others, {1});
    Play(first, second, 300);
    // The command goes out with his device's steps, which is why he keeps stepping below in this
    // case and in no other.
    if (way == GivesUp) second.Match()->SendCommand(1, simulation::ConcedeCommand{});
    if (way == Leaves) noah.Say({.Kind = RoomRequestKind::Leave});
    if (way == Cheats) mila.Say({.Kind = RoomRequestKind::Leave});  // who is honest has won
    for (int step = 0; step < 60'000 && way != Cheats && !first.IsOver(); ++step) {
      first.Step();
      if (way == GivesUp) second.Step();
      server.Update(1.0 / 60);
    }
    const GameOverResponseData end = mila.ReportEnd(GameOverResolutionType::Victory);
    EXPECT_EQ(end.resolution, GameOverResolutionType::Victory);
    // The account as this payment left it, for the comparison after the next match.
    mila.User = *end.UserData;
    return end;
  };
  // Each way is paid once, and together they use up the day's three. A count for each way would
  // still pay in the loop after this one.
  for (const Way way : {GivesUp, Leaves, Cheats}) EXPECT_FALSE(win(way).rewards.empty());
  for (const Way way : {GivesUp, Leaves, Cheats}) {
    const UserData before = mila.User;
    // The victory still stands, as win checks it. What is missing is the pay, and nothing else in
    // the account may change either.
    EXPECT_TRUE(win(way).rewards.empty()) << way;
    EXPECT_EQ(mila.User.ToString(), before.ToString()) << way;
  }
  server.Now += Day;
  for (TestPlayer* player : {&mila, &noah}) player->SignIn();
  EXPECT_FALSE(win(GivesUp).rewards.empty());
}

// In the tutorial's a turn lasts ten minutes.
TEST_F(RoomsTest, PeopleMeetOnlyInTheirOwnModes) {
  // Three meetings without half a minute of play are as many as the lobby allows in a row. A
  // fourth mode would need a minute's wait before Meet.
  for (const std::string mode : {"tutorial", "solo", "battle"}) {
    Meet(mode);
    const simulation::MatchSetup setup = SetUpTestMatch(mode, mila.Room, "");
    TestDevice first(server, mila, setup, {0}), second(server, noah, setup, {1});
    if (mode == "battle") {
      Play(first, second, 60);
      EXPECT_TRUE(first.Verified());
    } else {
      // The start itself goes through in these modes. The refusal comes once the devices bring
      // their set-up.
      EXPECT_THROW(Play(first, second, 60), base::Error) << mode;
    }
    for (TestPlayer* player : {&mila, &noah}) player->Say({.Kind = RoomRequestKind::Leave});
  }
}

TEST_F(RoomsTest, AllHearTheSameInTheSameOrder) {
  Meet();
  noah.Say({.Kind = RoomRequestKind::SetMember, .Properties = {{"MMR", 1000.0f}}});
  noah.SetStart("battle");  // too late: it has started
  std::vector<RoomEventKind> kinds;
  for (const RoomEvent& event : mila.Events()) kinds.push_back(event.Kind);
  // What Mila hears after her own joining: Noah comes, the match starts, his property changes, and
  // then his late start.
  EXPECT_EQ(kinds, (std::vector{RoomEventKind::MemberJoined, RoomEventKind::RoomChanged,
                                RoomEventKind::MemberChanged, RoomEventKind::RoomChanged}));
  const std::vector<RoomEvent> heard = noah.Events();
  // Noah hears the same but for his own coming. The late start is still told as a change of the
  // room, with no properties in it, since the mode is fixed by then.
  ASSERT_EQ(heard.size(), 3u);
  EXPECT_TRUE(Get<bool>(heard[0].Properties, "START"));
  EXPECT_EQ(Get<float>(heard[1].Properties, "MMR"), 1000.0f);
  EXPECT_TRUE(heard[2].Properties.empty());
}

TEST_F(RoomsTest, OnlyTheSameAccountComesBack) {
  Meet();
  server.Server.Disconnect(mila.Connection);
  server.Update();
  bool isAway = false;
  // He is told that she left but may return, which differs from leaving for good.
  for (const RoomEvent& event : noah.Events())
    isAway |= event.Kind == RoomEventKind::MemberLeft && event.IsAway;
  EXPECT_TRUE(isAway);
  TestPlayer stranger(server);
  // Both send the same user id, namely Mila's. What decides is the account behind the token.
  const auto comeBack = [&](TestPlayer& player) {
    player.Connect();
    player.Say(
        {.Kind = RoomRequestKind::Rejoin, .UserId = mila.Id + "-guid", .RoomName = mila.Room});
    return player.Events().back();
  };
  EXPECT_EQ(comeBack(stranger).Code, RoomError::NotAMember);
  EXPECT_EQ(comeBack(mila).ActorNumber, 1);
  server.Server.Disconnect(mila.Connection);
  // One second more than a minute, after which her place is given up. Noah is still there, so the
  // answer is NotAMember and not NoSuchRoom.
  for (int second = 0; second < 61; ++second) server.Update(1);
  EXPECT_EQ(comeBack(mila).Code, RoomError::NotAMember);
}

TEST_F(RoomsTest, WhoeverOpensARoomDoesntDecideHowLongOthersMayBeAway) {
  RoomRequest join{.Kind = RoomRequestKind::Join,
                   .UserId = "host",
                   .AppVersion = "1",
                   .MatchVersion = simulation::MatchVersion(*TestMatchAssets()),
                   .Options = RoomOptions{.PlayerTtl = 0}};
  // Made by hand to fit what Noah searches for, because the usual Join wouldn't let the test
  // choose the time to live.
  join.Options->CustomRoomProperties = {{"C0", 1000}, {"C2", 0}};
  join.Options->CustomRoomPropertiesForLobby = {"C0", "C2"};
  mila.Connect();
  mila.Say(join);
  noah.Connect();
  ASSERT_EQ(noah.Join(Anybody, false), mila.Events().at(1).Room->Name);
  mila.SetStart("score");
  server.Server.Disconnect(noah.Connection);
  // One second away would be too long if the host's zero counted.
  server.Update(1);
  noah.Connect();
  noah.Say({.Kind = RoomRequestKind::Rejoin, .UserId = noah.Id + "-guid", .RoomName = noah.Room});
  EXPECT_EQ(noah.Events().back().Code, RoomError::None);
}

TEST_F(RoomsTest, WhatAPlayerBringsHasToBeRight) {
  // The change touches what her device brings to the match. She then claims the victory, and the
  // answer shows what the server made of it.
  const auto play = [&](const std::function<void(simulation::MatchSetup&)>& change) {
    PlayAgainstBot(server, mila, 1'000'000, change);
    return mila.ReportEnd(GameOverResolutionType::Victory).resolution;
  };
  // A charged character in every move wins against the easy bot; that would be no victory.
  EXPECT_EQ(play([](simulation::MatchSetup& setup) { setup.Players[0].BubblesToFullyCharge = 1; }),
            GameOverResolutionType::Defeat);
  EXPECT_EQ(play([](simulation::MatchSetup& setup) { setup.Players[0].SelectedBooster = 4; }),
            GameOverResolutionType::Defeat);
}

// Whoever plays alone also sends what comes from the bot's seat.
TEST(AgainstABot, NobodyHelpsIt) {
  TestServer server(false, true);  // where a developer may win at once
  TestPlayer mila(server);
  // The cases below rest on this being the bot that the account has to play against.
  ASSERT_EQ(mila.Road().Matchmaking->BotKey, "easy");
  const auto bot = [](const char* name) { return SetUpTestMatch("score", "", name).Players[1]; };
  struct Case {
    std::string Name, Bot;
    std::function<void(lockstep::MatchSimulation&)> Meddle;
    GameOverResolutionType Expected;
    lockstep::AssetUid Unknown = {};  // instead of the bot's id
  };
  // In each case the device ends the match with a victory. It counts only where the bot of seat 1
  // was the right one from the start and was left to play. In the last two the right record is
  // sent later, so looking at the final state alone wouldn't tell them apart from the first.
  for (const Case& each : std::vector<Case>{
           {"plays as it is", "easy", [](auto&) {}, GameOverResolutionType::Victory},
           {"passes its turn", "easy",
            [](auto& match) { match.SendCommand(1, simulation::PassTurnCommand{}); },
            GameOverResolutionType::Defeat},
           {"was another one before", "strong",
            [&](auto& match) { match.SendPlayerData(1, bot("easy")); },
            GameOverResolutionType::Defeat},
           {"was none before, so that nobody played for it",
            "easy",
            [&](auto& match) { match.SendPlayerData(1, bot("easy")); },
            GameOverResolutionType::Defeat,
            {1}},
       }) {
    const auto seen = PlayAgainstBot(
        server, mila, 1'000'000,
        [&](auto& setup) {
          setup.Players[1] = bot(each.Bot.c_str());
          if (each.Unknown) setup.Players[1].BotConfig.Id = each.Unknown;
        },
        [&](auto& match) {
          // The meddling goes before the command that wins, so that it is part of the match that
          // is judged.
          each.Meddle(match);
          match.SendCommand(0, simulation::WinCheatCommand{});
        });
    // The device itself saw a victory each time. The difference is in the server's answer alone.
    EXPECT_EQ(seen, GameOverResolutionType::Victory);
    EXPECT_EQ(mila.ReportEnd(seen).resolution, each.Expected) << each.Name;
  }
}

// A log that players could fill as they like would hide all else, and take the disk.
TEST_F(RoomsTest, OfEachSeatTheLogTellsOnce) {
  std::vector<std::string> told;
  base::Log::SetListener(
      [&](base::LogKind, std::string_view text, std::string_view) { told.emplace_back(text); });
  PlayAgainstBot(server, mila, 1200, {}, [](lockstep::MatchSimulation& match) {
    simulation::RuntimePlayer own = SetUpTestMatch("score", "", "").Players[0];
    own.BubblesToFullyCharge = 1;
    // Ten wrong records from one seat, for a single line in the log.
    for (int i = 0; i < 10; ++i) match.SendPlayerData(0, own);
  });
  // The listener writes into a local vector, so it has to go before the test ends.
  base::Log::SetListener({});
  EXPECT_EQ(told, std::vector<std::string>{"the player of seat 0 brings a record of their own"});
}

TEST_F(RoomsTest, WhoeverLeavesHasLost) {
  PlayAgainstBot(server, mila, 600);
  // While the match runs, a report of its end is turned down, whatever result it claims.
  EXPECT_EQ(mila.Post("user/report-game-end",
                      ProtocolDeserializer::Serialize(ReportGameStartParams{
                          .game_id = mila.Room, .resolution = GameOverResolutionType::Victory}))
                .Code,
            409);  // it isn't over
  mila.Say({.Kind = RoomRequestKind::Leave});
  server.Update();
  // Leaving alone settles it: the defeat is counted and paid at sign-in, before she has reported
  // any end.
  mila.SignIn();
  EXPECT_EQ(mila.User.GamesPlayed, 1);
  EXPECT_EQ(mila.User.coins, 105);
  EXPECT_EQ(mila.Booster("Exploder").Quantity, 9);
  EXPECT_EQ(mila.ReportEnd(GameOverResolutionType::Victory).resolution,
            GameOverResolutionType::Defeat);
}

TEST_F(RoomsTest, WhoStartsAnotherMatchHasLeftTheFirst) {
  PlayAgainstBot(server, mila, 600);
  // A second line of the same account. Sitting in another room doesn't touch the first match yet.
  TestPlayer window(server, mila.Id, mila.Secret);
  window.Connect();
  window.Join();
  // Events hands out what has come since the last call. This empties it, so that what follows is
  // the effect of the start alone.
  mila.Events();
  window.SetStart("score");
  const std::vector<RoomEvent> told = mila.Events();
  ASSERT_EQ(told.size(), 1u);
  EXPECT_EQ(told[0].Kind, RoomEventKind::Left);
  // The match she left is settled by the start of the other one, without a further request from
  // her.
  window.SignIn();
  EXPECT_EQ(window.User.coins, 105);
  EXPECT_EQ(mila.ReportEnd(GameOverResolutionType::Victory).resolution,
            GameOverResolutionType::Defeat);
}

// A script plays as fast as it can.
TEST(AmongStrangers, AMatchAgainstABotTakesItsTime) {
  TestServer server(false, false, ":memory:", true);
  TestPlayer mila(server);
  const std::string bot = mila.Road().Matchmaking->BotKey;
  mila.Connect();
  mila.Join();
  mila.SetStart("score");
  TestDevice device(server, mila, SetUpTestMatch("score", mila.Room, bot), {0, 1});
  // Spreads the given seconds evenly over the steps, so that the device may run far ahead of the
  // server's clock.
  const auto play = [&](int steps, double seconds) {
    for (int step = 0; step < steps; ++step) {
      device.Step();
      server.Update(seconds / steps);
    }
    return device.Verified()->Number();
  };
  // 2000 steps in no time at all bring the match less than 360 frames forward, six seconds' worth.
  // Ten seconds on the clock then allow ten times 60 more, give or take two, for the same number
  // of steps.
  const int32_t before = play(2000, 0);
  EXPECT_LT(before, 6 * 60);
  EXPECT_NEAR(play(2000, 10), before + 10 * 60, 2);
}

// In some modes it never has a turn.
TEST(AmongStrangers, NobodyChoosesAnEasyModeAgainstABot) {
  for (const std::string mode : {"solo", "score"}) {
    TestServer server(false, false, ":memory:", true);
    TestPlayer mila(server);
    mila.Connect();
    mila.Join();
    mila.SetStart(mode);
    // The device speaks for both seats, as it does for anybody who plays alone.
    TestDevice device(server, mila, SetUpTestMatch(mode, mila.Room, "easy"), {0, 1});
    const auto play = [&] {
      for (int step = 0; step < 60; ++step) {
        device.Step();
        server.Update(1.0 / 60);
      }
    };
    if (mode == "solo") {
      EXPECT_THROW(play(), base::Error);
    } else {
      EXPECT_NO_THROW(play());
    }
  }
}

// The line broke for good, and the app began anew. Another window that still plays loses nothing by it.
TEST_F(RoomsTest, ANewSignInKnowsWhatWasLeftBehind) {
  PlayAgainstBot(server, mila, 600);
  mila.SignIn();
  // Her line still stands, so signing in elsewhere settles nothing and the coins stay at 100. Once
  // it is broken, the same call gives the match up and pays the defeat.
  EXPECT_EQ(mila.User.coins, 100);
  server.Server.Disconnect(mila.Connection);
  mila.SignIn();
  EXPECT_EQ(mila.User.coins, 105);
}

TEST(Interrupted, AMatchOfAServerThatEndedPaysADefeatOnce) {
  const base::TestFolder folder;
  // Outlives the first server, whose block ends in the middle of the match. Only the file and
  // these three texts go on to the next.
  std::string id, secret, room;
  {
    TestServer server(true, false, folder / "accounts.db");
    TestPlayer mila(server);
    PlayAgainstBot(server, mila, 600);
    id = mila.Id, secret = mila.Secret, room = mila.Room;
  }
  // The first start finds the unfinished match and pays it. The second has to find it settled: 105
  // coins again and not 110, with the report still answered.
  for (int start = 0; start < 2; ++start) {
    TestServer server(true, false, folder / "accounts.db");
    TestPlayer mila(server, id, secret);
    EXPECT_EQ(mila.User.coins, 105);
    mila.Room = room;
    EXPECT_EQ(mila.ReportEnd(GameOverResolutionType::Victory).rewards.size(), 1u);
  }
}

}  // namespace
}  // namespace server
