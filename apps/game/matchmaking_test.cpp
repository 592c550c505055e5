// Searches for an opponent, and whole matches in rooms, with the server in the same process.
#include <gtest/gtest.h>

#include "apps/game/changed_assets_test.h"
#include "apps/game/inside_lines.h"
#include "apps/game/inside_server.h"
#include "base/test_folder.h"
#include "client/core/analytics/analytics_manager.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/versus_data.h"
#include "client/online/backend/comm.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_game_host_service.h"
#include "client/online/matchmaking/i_matchmaking_service.h"
#include "client/online/matchmaking/relay_matchmaking.h"
#include "client/online/rooms/relay_client.h"
#include "client/presentation/theme/load_theme.h"
#include "client/startup/glimmora_services_builder.h"
#include "client/startup/glimmora_services_config.h"
#include "client/startup/main.h"
#include "engine/data/preferences.h"
#include "engine/data/resources.h"
#include "engine/device/device.h"
#include "engine/time/engine.h"
#include "lockstep/session/match_runner.h"
#include "server/server_test_support.h"

namespace client {
namespace {

// Writes down what a search reports, in order, with errors as their plain text. Record is filled
// only when the match is ready, so the tests take a non-null Record as the sign for that. Neither
// is cleared by a new search: a test that searches again has to do it.
struct Searcher : Tracked, IMatchmakingListener {
  std::vector<std::string> Heard;
  std::shared_ptr<GameStartData> Record;

  void OnMatchFound() override { Heard.push_back("found"); }
  void OnRevealMatchInfo(std::shared_ptr<GameStartData>) override { Heard.push_back("revealed"); }
  void OnMatchReady(std::shared_ptr<GameStartData> data) override {
    Heard.push_back("ready");
    Record = std::move(data);
  }
  void OnMatchError(const std::string& error) override { Heard.push_back(error); }
};

// A player at the menu.
class Matchmaking : public testing::Test {
 protected:
  // The members are built before this body runs, so the server already answers at the inside
  // address when the services log in. Folders and address have to be set before the services are
  // built. Each test begins with a guest who is logged in.
  Matchmaking() {
    Resources::SetFolder(BUILT_ASSETS);
    LoadTheme();
    Preferences::SetProfileFolder(profile.Path());
    Comm::URI_PROD = Comm::Uri = game::InsideAddress;
    AnalyticsManager::Instance = std::make_unique<CompositeAnalyticsLogger>(
        std::vector<std::unique_ptr<IAnalyticsEventLogger>>());
    config = *Resources::Load<GlimmoraServicesConfig>("settings/services");
    Main& main = SceneObject::New("Main").Add<Main>();
    services = GlimmoraServicesBuilder::Build(main, config, AppRunType::Normal);
    ServiceLocator::Initialize(services.get());
    services->ActivateAll();

    Data().Login("guest");
    StepUntil([&] { return Data().LoginState() == LoginState::LoggedIn; });
  }
  // Matches end first, while the services they use still exist. The locator is emptied before the
  // container itself is destroyed with the members.
  ~Matchmaking() override {
    lockstep::MatchRunner::ShutdownAll(true);
    services->Dispose();
    ServiceLocator::Initialize(nullptr);
    AnalyticsManager::Instance = nullptr;
  }

  static IDynamicGameData& Data() { return ServiceLocator::DynamicGameData(); }
  static IMatchmakingService& Rooms() { return ServiceLocator::MatchmakingService(); }

  // One frame of everything, and the order matters: what the client sent during the last frame
  // reaches the server, the server works, the test may step in, and only then does the game run
  // and hear the answers. Nothing moves between calls, so a test has full control of the timing.
  void Step() {
    lines->Update();
    server.Update(1 / 60.0);
    if (meanwhile) meanwhile();
    Engine::Step(1 / 60.0f);
    services->Update();
  }
  // Needs the Record of a finished search; the tests wait for it first.
  void BeginMatch() {
    IGameHostService& host = ServiceLocator::GameHostService();
    host.PrepareToInitializeGame(searcher.Record);
    host.InitializeGame();
  }
  template <class Condition>
  void StepUntil(Condition condition, int seconds = 20) {
    for (int frames = 0; frames < 60 * seconds; ++frames) {
      if (condition()) return;
      Step();
    }
    ADD_FAILURE() << "it doesn't come";
  }

  // The order of the members counts, as they are destroyed in reverse: the lines refer to the
  // server and must go before it, and the profile folder has to outlast whatever writes to it.
  base::TestFolder profile;
  Engine engine;
  server::TestServer server;
  std::unique_ptr<game::InsideLines> lines = std::make_unique<game::InsideLines>(server.Server);
  GlimmoraServicesConfig config;
  Owned<ServicesContainer> services;
  Searcher searcher;
  std::function<void()> meanwhile;  // between what the server says and what the game hears
};

// Somebody else on another device, who speaks with the rooms by hand.
struct Opponent : server::TestPlayer {
  explicit Opponent(server::TestServer& itsServer) : TestPlayer(itsServer), server(itsServer) {
    Connect();
  }
  // Leaves by request before the connection goes, so the room hears of somebody who left and not
  // just of a lost connection.
  ~Opponent() {
    Leave();
    Disconnect();
  }

  // Types count as well as values: Progress is a whole number here, and the case WrongProperties
  // below fails the search by making it a float.
  PropertyTable Properties{
      {"Name", "Mila"},
      {"BoosterType", BoosterType::Piercer},
      {"LeagueBracketId", LeagueID::Starter},
      {"Progress", 0},
      {"MMR", 1000.0f},
      {"MapId", ToString(server::TestMatchAssets()->FindByName("battle")->Id)}};
  PropertyTable Listed{{"C0", 0.0f}};  // of a room of its own: so nobody finds it

  // The room of whoever searches, or one of its own.
  bool Enter() {
    // Joins a room that fits the filter, or opens one with the options given along. The filter
    // takes C0 from 0 to 5000, and the versions are sent too.
    RoomRequest join{.Kind = RoomRequestKind::Join,
                     .UserId = Id + "-guid",
                     .AppVersion = Device::AppVersion,
                     .MatchVersion = simulation::MatchVersion(*server::TestMatchAssets()),
                     .Filter = "C0 BETWEEN 0 AND 5000;",
                     .Options = RoomOptions{},
                     .Properties = Properties};
    join.Options->CustomRoomProperties = Listed;
    for (const auto& [key, value] : Listed)
      join.Options->CustomRoomPropertiesForLobby.push_back(key);
    Say(join);
    for (const RoomEvent& event : Events())
      if (event.Kind == RoomEventKind::Joined) {
        Room = event.Room->Name;
        // Remembers and returns whether the room was there before. False also means that it now
        // sits in a room of its own, or got no answer, so callers repeat the call until somebody's
        // room is found.
        return IsInside = !event.HasCreated;
      }
    return false;
  }
  void Leave() { Say(RoomRequest{.Kind = RoomRequestKind::Leave}); }
  void Disconnect() { server.Server.Disconnect(Connection); }

  bool IsInside = false;  // somebody else's room

 private:
  server::TestServer& server;
};

using Heard = std::vector<std::string>;
constexpr const char* Failed = IMatchmakingService::FailedText;

TEST_F(Matchmaking, AgainstABotTheMatchRunsInARoomToItsEnd) {
  Rooms().FindMatch(searcher, true);
  StepUntil([&] { return searcher.Record != nullptr; });
  EXPECT_EQ(searcher.Heard, (Heard{"found", "revealed", "ready"}));
  EXPECT_TRUE(searcher.Record->VsBot);
  EXPECT_TRUE(Rooms().IsMatched());

  BeginMatch();
  StepUntil([&] { return !Rooms().IsMatched(); }, 400);
  // The match is over for the client, but its data hasn't changed yet: the result comes from the
  // server, with a later step.
  EXPECT_EQ(Data().UserData()->GamesPlayed, 0);
  StepUntil([&] { return Data().UserData()->GamesPlayed == 1; });
}

TEST_F(Matchmaking, TwoPeopleMeetAndPlayTheSameMatch) {
  Rooms().FindMatch(searcher, false);
  Opponent other(server);
  // Tried anew before each step, because the searcher's room exists only after its messages have
  // travelled.
  StepUntil([&] { return other.Enter(); });
  StepUntil([&] { return searcher.Record != nullptr; });
  const GameStartData& record = *searcher.Record;
  EXPECT_FALSE(record.VsBot);
  EXPECT_EQ(record.VersusData->RemotePlayer.Name, "Mila");
  // Only the local player's record is here; the opponent's comes from its own device.
  EXPECT_EQ(record.Players.size(), 1u);
  EXPECT_EQ(record.GameID, other.Room);

  BeginMatch();
  const std::string mode = record.GameConfig()->Settings->Name;
  // Plays the other seat, 1, from a setup made of the same mode and room name, so that both sides
  // compute the same match.
  server::TestDevice device(server, other, server::SetUpTestMatch(mode, other.Room, ""), {1});
  // Both sides have to advance together, one step each. After 24,000 steps, or 400 seconds, the
  // loop gives up and the check below fails.
  for (int steps = 0; steps < 60 * 400 && Rooms().IsMatched(); ++steps) {
    device.Step();
    Step();
  }
  EXPECT_FALSE(Rooms().IsMatched());
  StepUntil([&] { return Data().UserData()->GamesPlayed == 1; });
}

TEST_F(Matchmaking, AWiderSearchGoesOnInAnotherRoom) {
  // Puts the bot off to 60 seconds, longer than the waits below, so the search has time to widen
  // instead of ending with a bot.
  Data().ModulesData()->GetMatchmaking()->FallbackToBotAfterSeconds = 60;
  Rooms().FindMatch(searcher, false);
  StepUntil([&] { return RelayClient::Client->InRoom(); });
  const std::string first = RelayClient::Client->CurrentRoom()->Name;
  // Between two rooms there is no current one, so InRoom is asked before the name is read.
  StepUntil([&] {
    return RelayClient::Client->InRoom() && RelayClient::Client->CurrentRoom()->Name != first;
  });
  lines.reset();  // and after a broken connection too
  // The old lines have to be gone before the new ones are made. Assigning directly would construct
  // the new ones first, and the old destructor would then remove the handlers they had just set.
  lines = std::make_unique<game::InsideLines>(server.Server);
  Opponent other(server);
  // The opponent tries only while the searcher is in a room; otherwise it would open one itself.
  StepUntil([&] { return RelayClient::Client->InRoom() && other.Enter(); });
  StepUntil([&] { return searcher.Record != nullptr; });
  EXPECT_GE(searcher.Record->MatchmakingFlexibilityLevel, 1);
  EXPECT_FALSE(searcher.Record->VsBot);
}

// One client can't hold up another, whatever it does before the match.
struct BadOpponent {
  const char* What;
  std::function<void(Opponent&)> Before, After;
  Heard Expected;
};
class WithoutItsOpponent : public Matchmaking, public testing::WithParamInterface<BadOpponent> {};

TEST_P(WithoutItsOpponent, ASearchComesBackToTheMenu) {
  const BadOpponent& one = GetParam();
  std::vector<std::string> ended;
  ServiceLocator::GameHostService().GameEnded().Add(
      &searcher, [&](std::string error) { ended.push_back(error); });
  Rooms().FindMatch(searcher, false);
  Opponent other(server);
  if (one.Before) one.Before(other);
  StepUntil([&] { return other.Enter(); });
  if (one.After) {
    // Two reports are "found" and "revealed": the match is shown, but not ready yet.
    StepUntil([&] { return searcher.Heard.size() == 2; });
    one.After(other);
  }
  StepUntil([&] { return !searcher.Heard.empty() && searcher.Heard.back() == Failed; });
  // Goes on for 200 more steps, so that a late second report would show up in the comparison.
  for (int i = 0; i < 200; ++i) Step();
  EXPECT_EQ(searcher.Heard, one.Expected);
  EXPECT_FALSE(Rooms().IsMatched());
  // The match never began, so the failure belongs to the search alone and the host service stays
  // silent.
  EXPECT_TRUE(ended.empty());
}

// A property of the wrong type fails before anything is found, while a well-typed but unknown
// value is noticed only after "found". The names of the cases become part of the test names, so
// they have to be unique and made of letters and digits.
INSTANTIATE_TEST_SUITE_P(
    , WithoutItsOpponent,
    testing::Values(
        BadOpponent{
            "WrongProperties", [](auto& o) { o.Properties["Progress"] = 0.5f; }, {}, {Failed}},
        BadOpponent{"UnknownCharacter",
                    [](auto& o) { o.Properties["BoosterType"] = 99; },
                    {},
                    {"found", Failed}},
        BadOpponent{"NoCharacter",
                    [](auto& o) { o.Properties["BoosterType"] = -1; },
                    {},
                    {"found", Failed}},
        BadOpponent{"UnknownLeague",
                    [](auto& o) { o.Properties["LeagueBracketId"] = 99; },
                    {},
                    {"found", Failed}},
        BadOpponent{"LeavesWhileBothAreShown",
                    {},
                    [](auto& o) { o.Leave(); },
                    {"found", "revealed", Failed}},
        BadOpponent{
            "ItsAppIsClosed", {}, [](auto& o) { o.Disconnect(); }, {"found", "revealed", Failed}}),
    [](const auto& one) { return std::string(one.param.What); });

// The match's state hears of it once it listens.
TEST_F(Matchmaking, AnOpponentWhoLeavesOnTheWayIntoTheMatchEndsItThere) {
  std::vector<std::string> ended;
  ServiceLocator::GameHostService().GameEnded().Add(
      &searcher, [&](std::string error) { ended.push_back(error); });
  Rooms().FindMatch(searcher, false);
  Opponent other(server);
  StepUntil([&] { return other.Enter(); });
  StepUntil([&] { return searcher.Record != nullptr; });
  other.Leave();
  // One second in which the departure arrives but isn't reported, since the search is over and the
  // match hasn't begun.
  for (int i = 0; i < 60; ++i) Step();
  EXPECT_TRUE(ended.empty());
  BeginMatch();
  StepUntil([&] { return !ended.empty(); });
  EXPECT_EQ(ended, Heard{Failed});
}

// A script enters each search that it finds, and leaves it. It may have many accounts.
TEST_F(Matchmaking, NobodyKeepsAnybodyFromPlaying) {
  std::unique_ptr<Opponent> script;
  int failures = 0;
  // Runs after the server's update and before the game's step, so the script sees the change of
  // the room first and can be gone when the game hears of it. It returns at once, because the
  // script no longer exists after the reset.
  meanwhile = [&] {  // the first one leaves before the game knows that there is a match
    if (failures == 0 && script && script->IsInside)
      for (const RoomEvent& event : script->Events())
        if (event.Kind == RoomEventKind::RoomChanged) return script.reset();
  };
  Rooms().FindMatch(searcher, false);
  StepUntil(
      [&] {
        // Each new script is a new player, so the searcher can't be protected by remembering one
        // account.
        if (!script) script = std::make_unique<Opponent>(server);
        if (!script->IsInside) script->Enter();
        // The later scripts wait until both players are shown and leave then, which makes the
        // second failure differ from the first.
        if (searcher.Heard.size() == 2) script = nullptr;
        if (!searcher.Heard.empty() && searcher.Heard.back() == Failed) {
          ++failures;
          searcher.Heard.clear();
          // Searches again as a person would, with the old reports cleared so that the same
          // failure isn't counted twice.
          Rooms().FindMatch(searcher, false);
        }
        return searcher.Record != nullptr;
      },
      60);
  // After two failed searches the third one ends with a bot, whom nobody can take away.
  EXPECT_EQ(failures, 2);
  EXPECT_TRUE(searcher.Record->VsBot);
  BeginMatch();
  StepUntil([&] { return VerifiedFrame() && VerifiedFrame()->Number() > 60; });
  lockstep::MatchRunner::ShutdownAll(true);

  // Once a match has really been played, the next search looks for people again. The Record has to
  // be cleared, or the wait below would end at once with the old one.
  script = nullptr;
  searcher.Record = nullptr;
  Rooms().FindMatch(searcher, false);
  Opponent other(server);
  StepUntil([&] { return other.Enter(); });
  StepUntil([&] { return searcher.Record != nullptr; });
  EXPECT_FALSE(searcher.Record->VsBot);
}

// A script may wait there, and never begin.
TEST_F(Matchmaking, ASearchForABotEntersNobodysRoom) {
  Opponent other(server);
  // Lists the room with the properties of the game's own searches, so that a search for people
  // could find it.
  other.Listed = Data().ModulesData()->GetMatchmaking()->CustomRoomProperties();
  // False because nobody was there: the opponent now waits in a room that it opened itself.
  EXPECT_FALSE(other.Enter());
  Rooms().FindMatch(searcher, true);
  StepUntil([&] { return searcher.Record != nullptr; });
  EXPECT_TRUE(searcher.Record->VsBot);
  EXPECT_NE(searcher.Record->GameID, other.Room);
}

// What another game tells, the server may never have seen.
TEST_F(Matchmaking, NobodyIsShownUnderWhatIsNoName) {
  Rooms().FindMatch(searcher, false);
  Opponent other(server);
  // Begins with the Unicode character that turns the direction of the text after it, so the name
  // would be shown in reverse. The client puts "Player" in its place.
  other.Properties["Name"] = "\u202Eanybody";
  StepUntil([&] { return other.Enter(); });
  StepUntil([&] { return searcher.Record != nullptr; });
  EXPECT_EQ(searcher.Record->VersusData->RemotePlayer.Name, "Player");

  BeginMatch();
  const std::string mode = searcher.Record->GameConfig()->Settings->Name;
  simulation::MatchSetup setup = server::SetUpTestMatch(mode, other.Room, "");
  // The second way for a name to arrive: the record inside the match, apart from the room's
  // properties. Blanks alone don't count as a name either.
  setup.Players[1].PlayerName = "   ";
  server::TestDevice device(server, other, setup, {1});
  StepUntil([&] {
    device.Step();
    return VerifiedFrame() && VerifiedFrame()->Number() > 60;
  });
  const auto seat = PlayerUtils::GetOpponentPlayerRef(*VerifiedFrame());
  EXPECT_EQ(PlayerUtils::NameOf(seat, *VerifiedFrame()->GetPlayerData(seat)), "Player");
}

// A server of another version refuses it the next time too.
TEST_F(Matchmaking, ASearchThatTheRoomsCantReadEnds) {
  // Makes the request too long for the rooms. The version is shared by the whole process, so it is
  // put back below before anything is checked.
  const std::string version = std::exchange(Device::AppVersion, std::string(20'000, 'x'));
  Rooms().FindMatch(searcher, false);
  StepUntil([&] { return !searcher.Heard.empty(); });
  Device::AppVersion = version;
  EXPECT_EQ(searcher.Heard, Heard{"the message is too long"});
}

// A page in the background gets no frames, while its browser keeps the connection up.
TEST_F(Matchmaking, AnOpponentWhoStandsStillIsLeft) {
  std::vector<std::string> ended;
  ServiceLocator::GameHostService().GameEnded().Add(
      &searcher, [&](std::string error) { ended.push_back(error); });
  Rooms().FindMatch(searcher, false);
  Opponent other(server);
  StepUntil([&] { return other.Enter(); });
  StepUntil([&] { return searcher.Record != nullptr; });
  BeginMatch();
  // 19 seconds in which the opponent sends nothing and the match still waits. The end has to come
  // within the 3 seconds after that, so the limit lies between 19 and 22.
  for (int i = 0; i < 60 * 19; ++i) Step();
  EXPECT_TRUE(ended.empty());
  EXPECT_TRUE(Rooms().IsMatched());
  // Takes out the earlier events, so that the list read below holds only what the end of the match
  // causes.
  other.Events();
  StepUntil([&] { return !ended.empty(); }, 3);
  EXPECT_EQ(ended, Heard{IMatchmakingService::FailedText});
  EXPECT_FALSE(Rooms().IsMatched());
  // The client's leaving is still waiting in its socket; the next step carries it to the server
  // and on to the opponent.
  Step();
  const std::vector<RoomEvent> heard = other.Events();
  ASSERT_EQ(heard.size(), 1u);
  EXPECT_EQ(heard[0].Kind, RoomEventKind::MemberLeft);
  EXPECT_FALSE(heard[0].IsAway) << "who wakes up finds the other one gone for good";
}

// Both boards would drift apart.
TEST_F(Matchmaking, AGameWithOtherMatchDataMeetsNobodyAndIsToldWhy) {
  // One second more in a single mode is enough to make the match data different. The assets are
  // swapped after the login, so only the search can notice.
  Resources::SetFolder(game::ChangedAssets(profile / "assets", "match/modes/score.json",
                                           R"("Duration": 30)", R"("Duration": 31)"));
  for (const bool isVsBot : {false, true}) {
    searcher.Heard.clear();
    Rooms().FindMatch(searcher, isVsBot);
    StepUntil([&] { return !searcher.Heard.empty(); });
    Opponent other(server);
    // Five seconds in which the game must neither try again nor report anything else.
    for (int i = 0; i < 300; ++i) Step();
    EXPECT_EQ(searcher.Heard, Heard{"This game isn't of the same version as the server. Please "
                                    "update it, or start it anew."});
    EXPECT_FALSE(Rooms().IsMatched());
    // Finds no room, so the refused search has left none open behind it.
    EXPECT_FALSE(other.Enter());
  }
}

TEST_F(Matchmaking, ABrokenConnectionEndsInTheSameMatch) {
  Rooms().FindMatch(searcher, true);
  StepUntil([&] { return searcher.Record != nullptr; });
  BeginMatch();
  StepUntil([&] { return VerifiedFrame() && VerifiedFrame()->Number() > 600; });
  // Kept for comparison: the match has to get more than 60 verified frames beyond this after the
  // break, in the same room.
  const int32_t tick = VerifiedFrame()->Number();
  const std::string room = RelayClient::Client->CurrentRoom()->Name;

  lines.reset();
  lines = std::make_unique<game::InsideLines>(server.Server);
  // Waits until the game has noticed the break; before that, the checks below could pass on the
  // old connection.
  StepUntil([&] { return RelayMatchmaking::matchDisconnected; });
  StepUntil([&] { return VerifiedFrame() && VerifiedFrame()->Number() > tick + 60; });
  EXPECT_EQ(RelayClient::Client->CurrentRoom()->Name, room);
  StepUntil([&] { return !Rooms().IsMatched(); }, 400);
  StepUntil([&] { return Data().UserData()->GamesPlayed == 1; });
}

// Its opponent was sent back when the connection broke.
TEST_F(Matchmaking, AConnectionThatBreaksBeforeTheMatchComesBackToTheMenu) {
  const std::string failed = IMatchmakingService::FailedText;
  std::vector<std::string> ended;
  ServiceLocator::GameHostService().GameEnded().Add(
      &searcher, [&](std::string error) { ended.push_back(error); });
  // Breaks the connection at two moments: after "found" and "revealed", and after "ready", when
  // the record is handed over but the match hasn't begun. The first failure is reported to the
  // searcher, the second through GameEnded.
  for (const bool isHandedOver : {false, true}) {
    searcher.Heard.clear();
    Rooms().FindMatch(searcher, true);
    StepUntil([&] { return searcher.Heard.size() == (isHandedOver ? 3 : 2); });
    lines.reset();
    lines = std::make_unique<game::InsideLines>(server.Server);
    StepUntil([&] { return RelayMatchmaking::matchDisconnected; });
    // The match has to begin before the failure can be heard, as its state listens only from then
    // on.
    if (isHandedOver) BeginMatch();
    StepUntil([&] {
      const Heard& heard = isHandedOver ? ended : searcher.Heard;
      return !heard.empty() && heard.back() == failed;
    });
    EXPECT_FALSE(Rooms().IsMatched());
  }
}

TEST_F(Matchmaking, ASearchCanBeCancelledUntilThereIsAMatch) {
  // Cancels at different stages, from before the first step to 200 frames, over 3 seconds, into
  // the search.
  for (const int frames : {0, 1, 2, 3, 10, 200}) {
    searcher.Heard.clear();
    Rooms().FindMatch(searcher, false);
    for (int i = 0; i < frames; ++i) Step();
    EXPECT_TRUE(Rooms().CancelMatchmaking()) << frames;
    // The first call has ended the search, so there is nothing left for a second one to cancel.
    EXPECT_FALSE(Rooms().CancelMatchmaking()) << frames;
    Opponent other(server);
    for (int i = 0; i < 60; ++i) Step();
    // Entering would succeed if the cancelled search had left its room open. The searcher isn't
    // told anything either, not even an error.
    EXPECT_FALSE(other.Enter()) << "somebody still waits there after " << frames;
    EXPECT_EQ(searcher.Heard, Heard{}) << frames;
  }
}

}  // namespace
}  // namespace client
