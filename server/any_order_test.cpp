// Players who do everything in any order: join, start, play, leave, lose their line, come back, sign in
// again, report, while the server ends now and then. Whatever comes of it, each match is settled once.
// SEED and ROUNDS in the environment try others, and more.
#include <gtest/gtest.h>

#include <cstdlib>
#include <map>
#include <random>
#include <set>

#include "lockstep/session/messages.h"
#include "lockstep/session/snapshot.h"
#include "server/server_test_support.h"
#include "simulation/schema/bubble_shooter.h"

namespace server {
namespace {

using namespace protocol;

template <class T>
std::string TextOf(const T& message) {
  const std::vector<std::byte> bytes = lockstep::WriteMessage(message);
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

// What a device says in a match, without running it.
struct Speaker {
  Speaker(TestServer& serverIn, const TestPlayer& playerIn, const std::string& room,
          std::vector<int> seatsIn, const std::string& bot)
      : server(serverIn),
        player(playerIn),
        seats(std::move(seatsIn)),
        setup(SetUpTestMatch("score", room, bot)) {}

  void Join() {
    say(lockstep::JoinMessage{
        .Description = lockstep::DescriptionOf(simulation::BubbleShooter::Instance()),
        .UpdateFPS = 60,
        .PlayerCount = 2,
        .LocalPlayerCount = static_cast<uint8_t>(seats.size()),
        .Config = simulation::RuntimeConfig::ToByteArray(*setup.Config)});
  }
  // tick outlives the call, so Play(15) twice sends ticks 1 to 15 and then 16 to 30, one message
  // each.
  void Play(int ticks) {
    for (; ticks > 0; --ticks) {
      lockstep::InputsMessage inputs{.Tick = ++tick};
      for (const int seat : seats) {
        simulation::Input pressed = simulation::RestlessInput(setup.Config->Seed, seat, tick);
        lockstep::BitBuffer bytes = lockstep::BitBuffer::Writer(lockstep::MaxInputSize);
        bytes.Serialize(pressed);
        inputs.Players.push_back({.Input = lockstep::InputBytes(bytes.Bytes())});
        simulation::RuntimePlayer& record = setup.Players[static_cast<size_t>(seat)];
        // An ordinary speaker sends its record once, with tick 1; a flooding one sends a name of
        // 8000 characters for each seat with every tick.
        if (IsFlooding) record.PlayerName = std::string(8000, 'x');
        if (tick == 1 || IsFlooding)
          inputs.Players.back().Record = simulation::RuntimePlayer::ToByteArray(record);
      }
      say(inputs);
    }
  }

  bool IsFlooding = false;

 private:
  template <class T>
  void say(const T& message) {
    // Reads the connection anew each time, so a speaker kept from before a reconnect talks on the
    // new line.
    server.Server.Receive(player.Connection, {TextOf(message), false});
  }

  // Both must outlive the speaker. In AnyOrder, restart builds the new server in the same storage
  // and windows doesn't grow after the constructor, so speakers may be kept across a restart.
  TestServer& server;
  const TestPlayer& player;
  std::vector<int> seats;
  simulation::MatchSetup setup;
  int32_t tick = 0;
};

// One window of a player's game.
struct Window {
  TestPlayer Player;
  std::string In = {};  // a room, as it knows
  // By room, so whoever comes back to a room goes on with its next tick.
  std::map<std::string, Speaker> Speakers = {};
};

// Four windows of three players against one test server. Do takes a random step, listen then
// learns from the server's events which room each window is in, and Check compares the accounts
// with what the matches paid. One seeded generator draws all the steps.
class AnyOrder {
 public:
  explicit AnyOrder(uint32_t seed) : chance(seed) {
    for (int i = 0; i < 3; ++i) windows.push_back({TestPlayer(*server)});
    // The first player again, with the same id and secret: two devices that share one account.
    // Check therefore looks at the first three windows only.
    windows.push_back({TestPlayer(*server, windows[0].Player.Id, windows[0].Player.Secret)});
  }

  void Do() {
    Window& window = windows[static_cast<size_t>(below(4))];
    TestPlayer& player = window.Player;
    // Weighted by the number of cases: 4 of 16 steps play, 3 join and 3 set a start, while the
    // others have one each.
    switch (below(16)) {
      case 0:
        if (below(2))
          server->Server.Disconnect(player.Connection);  // or the old line isn't missed yet
        connect(window);
        break;
      case 1:
      case 2:
      case 3:
        if (!player.Connection) connect(window);
        join(window, below(3) == 0);
        if (below(2)) player.SetStart("score");
        break;
      case 4:
      case 5:
      case 6:
        if (below(2)) player.Road();  // tells the bot
        player.SetStart("score");
        break;
      case 7:
      case 8:
      case 9:
      case 10:
        play(window);
        break;
      case 11:
        player.Say({.Kind = RoomRequestKind::Leave});
        break;
      case 12:
        server->Server.Disconnect(player.Connection);
        break;
      case 13:
        player.Say({.Kind = RoomRequestKind::Rejoin,
                    .UserId = player.Id + "-guid",
                    .RoomName = anyRoom()});
        break;
      case 14:
        ask(player, "GET", "user/sign-in", "");
        break;
      case 15:
        if (below(2)) {
          ask(player, "POST", "user/report-game-start",
              ProtocolDeserializer::Serialize(Models::GameStartData{.GameID = anyRoom()}));
        } else {
          ask(player, "POST", "user/report-game-end",
              ProtocolDeserializer::Serialize(ReportGameStartParams{.game_id = anyRoom()}));
        }
        break;
    }
    listen();
    if (below(8) == 0) pass(below(90));
    if (below(60) == 0) restart();
  }

  // Everybody goes. Then each match has come to something, and the accounts hold just that.
  void Check() {
    for (const int line : lines) server->Server.Disconnect(line);
    // 93 seconds in all, more than the 60,000 of PlayerTtl on a clock that adds 1000 a second.
    for (int i = 0; i < 3; ++i) pass(31);
    EXPECT_FALSE(server->Server.UpdateRooms(0.01)) << "a room stays for ever";
    EXPECT_EQ(answered, asked);
    std::map<std::string, int> winners;
    for (size_t i = 0; i < 3; ++i) {
      TestPlayer& player = windows[i].Player;
      // What an account starts with. The rewards shown for a room are added once, so a match paid
      // twice leaves the account above these sums.
      int coins = 100, trophies = 0, matches = 0;
      for (const std::string& room : rooms) {
        const Answer answer =
            player.Post("user/report-game-end",
                        ProtocolDeserializer::Serialize(ReportGameStartParams{.game_id = room}));
        // rooms holds those of all players, so a player is also asked about matches it took no
        // part in.
        if (answer.Reason == "This match is unknown") continue;
        ASSERT_EQ(answer.Code, 200) << answer.Reason;
        const auto result = TestPlayer::Read<GameOverResponseData>(answer);
        matches += !result.rewards.empty();
        // Summed over the players: 0 is allowed, as a match may end without a winner, but 2 means
        // that both won.
        winners[room] += result.resolution == GameOverResolutionType::Victory;
        for (const RewardContainer& reward : result.rewards) {
          if (reward.type == RewardType::Coins) coins += reward.quantity;
          if (reward.type == RewardType::Trophies) trophies += reward.quantity;
        }
      }
      player.SignIn();
      EXPECT_EQ(player.User.coins, coins);
      EXPECT_EQ(player.Road().Progress(), trophies);
      EXPECT_EQ(player.User.GamesPlayed, matches);
      // Each rewarded match costs one of the 10 at the start: 3 matches leave 7, and 12 leave 0,
      // not -2.
      EXPECT_EQ(player.Booster("Exploder").Quantity, std::max(0, 10 - matches));
    }
    for (const auto& [room, count] : winners) EXPECT_LE(count, 1) << "both have won in " << room;
  }

 private:
  // From 0 to count - 1. A count of 0 would divide by zero, hence the check for no rooms in
  // anyRoom.
  int below(int count) { return static_cast<int>(chance() % static_cast<uint32_t>(count)); }
  std::string anyRoom() {
    return rooms.empty() ? "" : *std::next(rooms.begin(), below(static_cast<int>(rooms.size())));
  }

  void connect(Window& window) {
    window.Player.Connect();
    lines.push_back(window.Player.Connection);
    window.In.clear();
  }
  // Only asks: In changes in listen, once the server's Joined event is there. Everyone sends the
  // same version and filter, so that a visible room can suit any window.
  void join(Window& window, bool isAlone) {
    RoomRequest join{.Kind = RoomRequestKind::Join, .UserId = window.Player.Id + "-guid"};
    join.MatchVersion = simulation::MatchVersion(*TestMatchAssets());
    join.Filter = "C0 BETWEEN 0 AND 0;";
    join.Options = {.PlayerTtl = 60'000, .IsVisible = !isAlone};
    join.Options->CustomRoomProperties = {{"C0", 0}};
    join.Options->CustomRoomPropertiesForLobby = {"C0"};
    window.Player.Say(join);
  }

  // The device in that room, which has said there what the game says.
  Speaker& enter(Window& window) {
    auto speaker = window.Speakers.find(window.In);
    if (speaker == window.Speakers.end()) {
      // Alone, one device speaks for both seats and needs the bot's key; otherwise it speaks for
      // one. This is fixed when the window first enters the room, and later calls find the same
      // speaker.
      const bool isAlone = members[window.In] == 1;
      const std::string bot = isAlone ? window.Player.Road().Matchmaking->BotKey : "";
      const std::vector<int> seats = isAlone ? std::vector{0, 1} : std::vector{0};
      speaker =
          window.Speakers.emplace(window.In, Speaker(*server, window.Player, window.In, seats, bot))
              .first;
    }
    ask(window.Player, "POST", "user/report-game-start",
        ProtocolDeserializer::Serialize(Models::GameStartData{.GameID = window.In}));
    speaker->second.Join();
    return speaker->second;
  }

  void play(Window& window) {
    std::vector<Speaker*> speakers;
    const bool isWithOthers = below(4) > 0;
    for (Window& each : windows)
      if (!each.In.empty() && (&each == &window || (isWithOthers && each.In == window.In)))
        speakers.push_back(&enter(each));
    // i + 1 rounds of 15 ticks, a quarter second at 60 ticks a second: either 1 to 30 rounds, or
    // 601 with 9015 ticks. For a window without a room nobody speaks, but the server still gets
    // its updates.
    for (int i = below(2) ? below(30) : 600; i >= 0; --i) {
      for (Speaker* speaker : speakers) speaker->Play(15);
      server->Update(0.25);
    }
  }

  void ask(const TestPlayer& player, const std::string& method, const std::string& path,
           const std::string& body) {
    ++asked;
    server->Server.Ask({.Method = method, .Path = path, .Token = player.Token, .Body = body},
                       [this](const Answer&) { ++answered; });
    // About half of the requests get no update of their own, so several may be open when the next
    // step comes.
    if (below(2)) server->Update();
  }

  void listen() {
    for (Window& window : windows) {
      if (!window.Player.Connection) continue;
      for (const RoomEvent& event : window.Player.Events()) {
        if (event.Kind == RoomEventKind::Left) window.In.clear();
        if (event.Kind == RoomEventKind::Joined) {
          window.In = event.Room->Name;
          rooms.insert(window.In);
        }
        if (event.Kind == RoomEventKind::Joined) members[window.In] = event.Room->Members.size();
        if (event.Kind == RoomEventKind::MemberJoined) members[window.In] = 2;
      }
      window.Player.messages->clear();
    }
  }

  void pass(int seconds) {
    // One second at a time, so that time limits run out one after another instead of in one leap.
    for (; seconds > 0; --seconds) {
      server->Now += 1000;
      server->Update(1);
    }
  }

  void restart() {
    // Lets open requests be answered: one lost with the old server would never raise answered, and
    // Check needs it equal to asked.
    server->Update();
    const int64_t now = server->Now;
    server.emplace(false, false, file);
    // Times in the file come from the old clock, so the new server goes on from it.
    server->Now = now;
    lines.clear();
    for (Window& window : windows) window.In.clear(), window.Player.Connection = 0;
  }

  // The order matters: file is made from folder and server from file, and destruction in reverse
  // ends the server before the folder.
  const base::TestFolder folder;
  const std::string file = folder / "accounts.db";
  std::optional<TestServer> server{std::in_place, false, false, file};
  std::mt19937 chance;
  std::vector<Window> windows;
  std::vector<int> lines;
  std::set<std::string> rooms;
  std::map<std::string, size_t> members;  // when the match began
  int asked = 0, answered = 0;
};

uint32_t FromEnvironment(const char* name, uint32_t otherwise) {
  const char* text = std::getenv(name);
  return text ? static_cast<uint32_t>(std::strtoul(text, nullptr, 10)) : otherwise;
}

TEST(AnyOrder, SettlesEachMatchOnce) {
  const uint32_t first = FromEnvironment("SEED", 1), rounds = FromEnvironment("ROUNDS", 10);
  // SEED=7 with ROUNDS=3 runs seeds 7, 8 and 9, but stops after the first that fails, the one its
  // trace names.
  for (uint32_t seed = first; seed < first + rounds && !testing::Test::HasFailure(); ++seed) {
    SCOPED_TRACE("SEED=" + std::to_string(seed));
    AnyOrder players(seed);
    for (int i = 0; i < 100; ++i) players.Do();
    players.Check();
  }
}

// What a match's players bring goes to all of them in messages of a limited size, and nobody catches
// what is thrown on the rooms' clock: the program would end.
TEST(Rooms, BearWhateverAMatchBrings) {
  TestServer server(false, false, ":memory:", true);
  TestPlayer mila(server);
  mila.Connect();
  mila.Join();
  mila.SetStart("score");
  Speaker speaker(server, mila, mila.Room, {0, 1}, "easy");
  speaker.IsFlooding = true;
  speaker.Join();
  // 1200 names of 8000 characters, 9.6 million in all, before the test first moves the rooms'
  // clock.
  speaker.Play(600);
  server.Update(0);
  EXPECT_NO_THROW(server.Update(2));  // the machine stood still for a moment
}

}  // namespace
}  // namespace server
