// A server with a clock and a chance of the test's own, and players that use it as the game does.
//
//   TestServer server;
//   TestPlayer mila(server);
//   mila.Get("user/purchase-booster?type=Exploder");
//   mila.PlayAgainstBot("score");
#pragma once

#include <deque>
#include <mutex>

#include "base/test_folder.h"
#include "lockstep/session/lockstep_session.h"
#include "protocol/account_calls.h"
#include "protocol/identity.h"
#include "protocol/login_response.h"
#include "server/server.h"
#include "simulation/play/match_setup.h"
#include "simulation/play/match_version.h"
#include "simulation/play/restless_person.h"
#include "simulation/play/whole_match.h"

namespace server {

using protocol::ProtocolDeserializer;

// Loaded once and shared by all tests of the process. The path is relative, so tests must run from
// the folder that holds assets.
inline std::shared_ptr<const lockstep::AssetDirectory> TestMatchAssets() {
  static const auto assets = simulation::LoadMatchAssets("assets/match");
  return assets;
}

// The game's own tables, but for what an account begins with and what a match brings: those numbers
// stand in many tests, and whoever tunes the game changes them.
inline const std::string& TestContent() {
  // Built at the first call and kept until the program ends, because the path returned below is
  // only good while the folder exists.
  static const struct Links {
    Links() {
      // Everything but the two replaced files is linked, so tests see the current tables. The
      // links need absolute targets, since a relative one would be looked up from the temporary
      // folder.
      for (const auto& entry : std::filesystem::directory_iterator("assets/server"))
        if (const auto name = entry.path().filename();
            name != "new_account.json" && name != "match_rewards.json")
          std::filesystem::create_symlink(std::filesystem::absolute(entry.path()),
                                          Folder / entry.path().filename());
      Folder.Write("new_account.json", R"({"Coins": 100, "Tokens": {"Exploder": 10},
          "Unlocked": ["Exploder"], "ChestCharges": 3, "Rating": 1000})");
      Folder.Write("match_rewards.json", R"({"Victory": {"Trophies": 20, "Coins": 30, "Stars": 7},
          "Draw": {"Coins": 15}, "Defeat": {"Coins": 5},
          "Streak": {"MaxWins": 3, "MaxEndsAt": 300000, "AddedByVictory": 60000, "Multiplier": 2},
          "EarlyVictoriesADay": 3, "EloFactor": 32})");
    }
    base::TestFolder Folder;
  } links;
  return links.Folder.Path();
}

struct TestServer {
  // A fixed beginning keeps tests that depend on days or seasons from depending on the date they
  // run. Time moves only when a test changes Now.
  static constexpr int64_t Start =
      1'704'067'200'000 + 100 * 7 * Day + Hour;  // in a season's first hour

  // The clock's closure holds the address of this object, so a TestServer has to stay where it was
  // made.
  explicit TestServer(bool isInsideGame = false, bool isDevelopment = false,
                      std::string database = ":memory:", bool isAmongStrangers = false)
      : Server({.Database = std::move(database),
                .Content = TestContent(),
                .MatchAssets = TestMatchAssets(),
                .Clock = [this] { return Now; },
                .Chance =
                    [](std::span<std::byte> bytes) {
                      const std::lock_guard lock(seedGuard);  // both halves may have threads
                      for (std::byte& byte : bytes) {
                        // The state wraps around at 64 bits by design of unsigned numbers, and
                        // each step gives its top byte, the best mixed of such a generator.
                        seed = seed * 6364136223846793005u + 1442695040888963407u;
                        byte = std::byte(seed >> 56);
                      }
                    },
                .IsInsideGame = isInsideGame,
                .IsDevelopment = isDevelopment,
                .IsAmongStrangers = isAmongStrangers}) {}

  // Runs both halves on the calling thread. The seconds are for the rooms alone; Now doesn't move
  // with them.
  void Update(double seconds = 0.01) { Server.Update(seconds); }
  // A match as the rooms tell of it, from its start to its end.
  void TakeMatch(const MatchResult& result) {
    // Goes straight to the backend, past both boxes, so the effects are there on return. The start
    // lists the same users as the result, in the same order.
    MatchStart start{result.Room, {}};
    for (const PlayerResult& player : result.Players) start.Users.push_back(player.User);
    Server.backend.TakeStart(start);
    Server.backend.TakeResult(result);
  }

  // Declared before Server, so that the clock already has a value while the server is being built.
  int64_t Now = Start;
  server::Server Server;

 private:
  static inline std::mutex seedGuard;
  static inline uint64_t seed = 1;  // no two servers give the same secrets
};

// Holds an account's identity, its latest token and the user data of the last sign-in. User is a
// snapshot: what later calls change on the server shows here only after another SignIn.
class TestPlayer {
 public:
  explicit TestPlayer(TestServer& serverIn) : server(serverIn) {
    const auto made = Read<protocol::SignUpResponse>(Ask("POST", protocol::SignUpPath, "{}"));
    Id = made.UserId;
    Secret = made.Secret;
    Token = made.Token;
    SignIn();
  }

  // One who was here before.
  TestPlayer(TestServer& serverIn, std::string id, std::string secret)
      : Id(std::move(id)), Secret(std::move(secret)), server(serverIn) {
    RenewToken();
    SignIn();
  }

  // Read throws if the sign-in is refused, and User then keeps its old value.
  protocol::LoginResponse SignIn() {
    auto login = Read<protocol::LoginResponse>(Get("user/sign-in"));
    User = *login.UserData;
    return login;
  }
  Answer Get(const std::string& path) { return askRenewed("GET", path, ""); }
  Answer Post(const std::string& path, const std::string& body) {
    return askRenewed("POST", path, body);
  }
  void RenewToken() {
    const protocol::TokenRequest request{Id, Secret};
    // Ask and not Post: Post would answer a 401 by renewing again, and a wrong secret would never
    // come to an end.
    const Answer renewed =
        Ask("POST", protocol::TokenPath, ProtocolDeserializer::Serialize(request));
    Token = Read<protocol::TokenResponse>(renewed).Token;
  }
  template <class T>
  static T Read(const Answer& answer) {
    // Any code but 200 becomes an exception, so tests that expect a refusal look at the Answer
    // itself instead.
    if (answer.Code != 200) throw base::Error(std::to_string(answer.Code) + " " + answer.Reason);
    return ProtocolDeserializer::Deserialize<T>(answer.Body);
  }
  protocol::BoosterInventoryState Booster(const std::string& type) const {
    for (const auto& booster : User.inventory.boosters)
      if (booster.Type == type) return booster;
    // A type that the account doesn't list gives a default state, not an error.
    return {};
  }
  protocol::TrophyRoadStateProtocol Road() {
    const auto answer =
        Read<protocol::RoadRequestData>(Get("user/get-trophy-road?moduleName=TrophyRoad"));
    return RoadIn(*answer.Modules);
  }
  // The road's state is itself serialized inside the module's token, so it takes a second reading.
  // The modules must contain the road.
  static protocol::TrophyRoadStateProtocol RoadIn(const protocol::ModulesProtocol& modules) {
    return ProtocolDeserializer::DeserializeProtocol<protocol::TrophyRoadStateProtocol>(
        *modules.At(protocol::ModuleType::TrophyRoad).StateToken);
  }

  // ---- rooms

  void Connect() {
    // A new queue for each connection. The closure copies the shared pointer, so a connection that
    // is still open after a reconnect goes on writing to its old queue and can't mix into the new
    // one.
    auto& inbox = messages = std::make_shared<std::deque<Message>>();
    Connection = server.Server.Connect(
        [inbox](Message message) { inbox->push_back(std::move(message)); }, [] {});
    // The token is said first, before any request. A single update takes it from the rooms to the
    // accounts and brings the user back to the rooms, so the player is known when this returns.
    Say(Token);
  }
  void Say(const std::string& text) {
    server.Server.Receive(Connection, {text, true});
    // No time passes for the rooms, but both boxes run, so immediate answers are in the queue
    // afterwards.
    server.Update(0);
  }
  void Say(const protocol::RoomRequest& request) { Say(ProtocolDeserializer::Serialize(request)); }
  // What the rooms have said since; the match's messages stay.
  std::vector<protocol::RoomEvent> Events() {
    server.Update(0);
    std::vector<protocol::RoomEvent> events;
    // The condition both reads a text and marks it for removal, so each event is given out once.
    // Binary messages are left for TestDevice::Receive.
    std::erase_if(*messages, [&](const Message& message) {
      if (message.IsText)
        events.push_back(ProtocolDeserializer::Deserialize<protocol::RoomEvent>(message.Data));
      return message.IsText;
    });
    return events;
  }
  // Into a room for a match of that mode; answers with its name.
  std::string Join(const std::string& filter = "", bool isAlone = true) {
    protocol::RoomRequest join{
        .Kind = protocol::RoomRequestKind::Join, .UserId = Id + "-guid", .AppVersion = "1"};
    join.MatchVersion = simulation::MatchVersion(*TestMatchAssets());
    join.Filter = filter;
    // Alone means hidden and closed from the beginning, so no other player can be led into the
    // room.
    join.Options = {.PlayerTtl = 60'000, .IsVisible = !isAlone, .IsOpen = !isAlone};
    // The rating is the one of the last sign-in; after a match it is out of date until SignIn is
    // called again.
    join.Options->CustomRoomProperties = {{"C0", User.elo}, {"C2", 0}};
    join.Options->CustomRoomPropertiesForLobby = {"C0", "C2"};
    Say(join);
    // Takes the first Joined and remembers its room for ReportEnd and the match's seed. The other
    // events read here are dropped.
    for (const protocol::RoomEvent& event : Events())
      if (event.Kind == protocol::RoomEventKind::Joined) return Room = event.Room->Name;
    throw base::Error("nobody lets the player in");
  }
  // Closes the room and marks it as started in one request. The map is given by the asset's id, so
  // the mode has to be the name of an existing asset, such as "score".
  void SetStart(const std::string& mode) {
    protocol::RoomRequest start{.Kind = protocol::RoomRequestKind::SetRoom, .IsOpen = false};
    start.Properties = {
        {protocol::RoomProperty::Started, true},
        {protocol::RoomProperty::Map, ToString(TestMatchAssets()->FindByName(mode)->Id)}};
    Say(start);
  }

  // Reports on the room of the last Join, whichever match the test has in mind.
  protocol::GameOverResponseData ReportEnd(protocol::GameOverResolutionType resolution) {
    return Read<protocol::GameOverResponseData>(Post(
        "user/report-game-end", ProtocolDeserializer::Serialize(protocol::ReportGameStartParams{
                                    .game_id = Room, .resolution = resolution})));
  }

  // With the token that the player has, good or not.
  Answer Ask(const std::string& method, const std::string& path, const std::string& body) {
    // Code stays 0 if no reply comes. The reply writes into this local variable, so it has to
    // arrive within the update below.
    Answer answer{.Code = 0};
    server.Server.Ask(
        {.Method = method, .Path = path, .Token = Token, .AppVersion = "1.0", .Body = body},
        [&](Answer got) { answer = std::move(got); });
    server.Update(0);
    return answer;
  }

  std::string Id, Secret, Token, Room;
  int Connection = 0;
  protocol::UserData User;
  std::shared_ptr<std::deque<Message>> messages;

 private:
  Answer askRenewed(const std::string& method, const std::string& path, const std::string& body) {
    const Answer answer = Ask(method, path, body);
    // Only a 401 leads to a second try, and only to one: if the new token is refused too, the
    // caller gets that answer.
    if (answer.Code != 401) return answer;
    RenewToken();
    return Ask(method, path, body);
  }

  TestServer& server;
};

// A device in a match, with the session that the game has too.
class TestDevice : public lockstep::RelayLink {
 public:
  TestDevice(TestServer& serverIn, TestPlayer& playerIn, const simulation::MatchSetup& setupIn,
             std::vector<int> seatsIn)
      : server(serverIn), player(playerIn), setup(setupIn), seats(std::move(seatsIn)) {
    // Subscribed before the session is made, so that its start can't be missed.
    callbacks.Subscribe<lockstep::CallbackGameStarted>(
        lockstep::Listener{this}, [this](const lockstep::CallbackGameStarted& started) {
          size_t i = 0;
          // Local players and seats are paired by order: with seats {0, 1}, the first local player
          // sends the data of setup.Players[0] and the second that of setup.Players[1].
          for (const int seat : started.Game->GetLocalPlayers())
            started.Game->SendPlayerData(seat, setup.Players[static_cast<size_t>(seats[i++])]);
        });
    callbacks.Subscribe<lockstep::CallbackPollInput>(
        lockstep::Listener{this}, [this](const lockstep::CallbackPollInput& poll) {
          // The input follows from the seed, the player and a count shared by all local players,
          // so a match with the same seed and order of polls gets the same input again.
          poll.SetInput(simulation::RestlessInput(setup.Config->Seed, poll.Player, ++polls), true);
        });
    auto parameters = simulation::WholeMatch::ParametersOf(TestMatchAssets(), setup);
    parameters.LocalPlayerCount = static_cast<int32_t>(seats.size());
    // The session only borrows the link.
    parameters.Link = std::shared_ptr<lockstep::RelayLink>(std::shared_ptr<void>(), this);
    parameters.Callbacks = &callbacks;
    parameters.Events = &events;
    session = std::make_unique<lockstep::LockstepSession>(std::move(parameters));
  }

  int Connection() const override { return player.Connection; }
  // Marked as no text, which tells the rooms that it belongs to the match. It only waits in their
  // box until the server is next updated.
  void Send(std::span<const std::byte> bytes) override {
    server.Server.Receive(
        player.Connection,
        {std::string(reinterpret_cast<const char*>(bytes.data()), bytes.size()), false});
  }
  // Gives the oldest binary message and steps over texts, which stay for Events. Erasing ends the
  // use of the iterator, hence the return right after it.
  bool Receive(std::vector<std::byte>& message) override {
    for (auto i = player.messages->begin(); i != player.messages->end(); ++i) {
      if (i->IsText) continue;
      const auto bytes = std::as_bytes(std::span(i->Data));
      message.assign(bytes.begin(), bytes.end());
      player.messages->erase(i);
      return true;
    }
    return false;
  }

  void Step() {
    session->Step();
    // A session keeps its error instead of throwing it; without this check a broken match would
    // run on until the steps are used up.
    if (!session->Error().empty()) throw base::Error(session->Error());
  }
  // None before the match begins.
  lockstep::MatchSimulation* Match() { return session->Simulation(); }
  const simulation::Frame* Verified() const {
    return session->Simulation()
               ? static_cast<const simulation::Frame*>(session->Simulation()->VerifiedFrame())
               : nullptr;
  }
  // Looks at the verified frame, not a predicted one, since a prediction of the end could still be
  // taken back.
  bool IsOver() const {
    return Verified() && Verified()->Global().GameState == simulation::GameState::Ended;
  }

 private:
  TestServer& server;
  TestPlayer& player;
  simulation::MatchSetup setup;
  std::vector<int> seats;
  lockstep::SimulationCallbacks callbacks;
  lockstep::SimulationEvents events;
  // Declared after callbacks and events, so it is destroyed before them; it holds pointers to
  // both.
  std::unique_ptr<lockstep::LockstepSession> session;
  int32_t polls = 0;
};

// Seat 0 is the player and seat 1 the bot. The seed is computed from the room's name, so the same
// room gives the same match setup.
inline simulation::MatchSetup SetUpTestMatch(const std::string& mode, const std::string& room,
                                             const std::string& bot) {
  return simulation::SetUpMatch(*TestMatchAssets(), mode,
                                protocol::LegacyModulesData::ComputeSeed(room),
                                {{{.Name = "Mila"}, {.Name = "Other", .Bot = bot}}});
}

// A whole match against the bot that the road names, or so many steps of one. Answers with what the
// player saw at its end. `meddle` comes five seconds after the beginning.
inline protocol::GameOverResolutionType PlayAgainstBot(
    TestServer& server, TestPlayer& player, int steps = 1'000'000,
    const std::function<void(simulation::MatchSetup&)>& change = {},
    const std::function<void(lockstep::MatchSimulation&)>& meddle = {}) {
  // Asked before connecting: this call renews a token that has run out, and Connect then says the
  // new one.
  const std::string bot = player.Road().Matchmaking->BotKey;
  player.Connect();
  player.Join();
  player.SetStart("score");
  simulation::MatchSetup setup = SetUpTestMatch("score", player.Room, bot);
  // Changes have to come before the device is made, because it keeps a copy of the setup.
  if (change) change(setup);
  // One device plays both seats, so the bot's side needs no second connection.
  TestDevice device(server, player, setup, {0, 1});
  bool hasMeddled = !meddle;
  for (int step = 0; step < steps && !device.IsOver(); ++step) {
    device.Step();
    // Server and session advance together by a sixtieth of a second, so the rooms' clock keeps
    // pace with the match.
    server.Update(1.0 / 60);
    // At 60 frames a second, frame 300 is five seconds in. Without a meddle, hasMeddled is true
    // from the start and this always goes on to the next step.
    if (hasMeddled || !device.Verified() || device.Verified()->Number() < 5 * 60) continue;
    meddle(*device.Match());
    hasMeddled = true;
  }
  // A match cut short by the number of steps also answers Defeat, so with few steps the answer
  // says nothing about the play.
  if (!device.IsOver()) return protocol::GameOverResolutionType::Defeat;
  const auto& state = device.Verified()->Global().GameResolutionState;
  // The missing winner is ruled out before its seat is asked for. Seat 0 is the player's, so any
  // other winner means a defeat.
  return state.Draw || state.Winner.IsNone() ? protocol::GameOverResolutionType::Draw
         : state.Winner.Seat() == 0          ? protocol::GameOverResolutionType::Victory
                                             : protocol::GameOverResolutionType::Defeat;
}

}  // namespace server
