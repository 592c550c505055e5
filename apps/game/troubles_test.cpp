// Two people on two devices want to play against each other, and something goes wrong at each moment of
// it. Soon after the trouble is over, both must see a menu or a match that goes on.
//
// Some of the table are played each time; all of it with
//
//   ALL_TROUBLES=1 build/release/bin/game_tests --gtest_filter='Troubles.*'
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>

#include <optional>

#include "apps/game/far_lines_test.h"
#include "apps/game/hidden_game_test.h"
#include "apps/game/restless_finger_test.h"
#include "client/match/match_frames.h"
#include "server/server_test_support.h"

namespace game {
namespace {

using namespace engine;

constexpr double Frame = 1 / 60.0;
constexpr int64_t Start = 1'767'268'800'000;

// All in seconds of the game.
constexpr double LongestWay = 200;   // to the moment that is wanted
// Includes the settled time, so both have at most 85 seconds to find their way back.
constexpr double LongestWayOn = 90;  // from the trouble's end
constexpr double Settled = 5;        // so long a menu or match has to stay

// Plays one match, and stays at the menu then. Tells what is seen.
class Person {
 public:
  // The player's step uses server, which is empty until Play fills it, so no frame may pass
  // through the player before that.
  Person(Pipe& itsPipe, const base::TestFolder& folder, uint64_t seed, int64_t utc)
      : pipe(itsPipe),
        player([this] { step(); }),
        game(folder, {.Seed = seed, .HasServer = false}) {
    game.Utc = utc;
    game.SkipTutorial();
  }

  // Has no end of its own: it goes on until something throws or the process is killed. Each round
  // tells the sight first and then acts on it. The wish for a match is used up by the first tap,
  // so a later menu is left alone.
  void Play(bool wantsMatch, bool concedes) {
    game.Open();
    server.emplace(pipe);
    for (;; player.Wait(0.25f)) {
      const std::string sight = look();
      pipe.Write({Parcel::Sight, 0, {sight}});
      if (sight == "menu") {
        if (std::exchange(wantsMatch, false)) player.Tap("Play");
      } else if (sight == "match" && concedes) {
        player.Tap("Band/Settings");
        player.Tap("Concede");
        player.Tap("Yes");
        concedes = false;
      } else if (sight == "match") {
        if (player.Find("bidi/Launcher")) player.Shoot();
      } else if (!player.Sees("Connection lost")) {  // who is patient needn't leave
        player.GoOn();
      }
    }
  }

 private:
  // Lets one frame pass. After frames were left out, the clock jumps by their time, about 10 000
  // ms for 600 of them, and the game gets one long frame, like a device that wakes up.
  void step() {
    const int leftOut = server->Exchange();
    if (leftOut > 0) Time::SetUtc(Time::Utc() + static_cast<int64_t>(leftOut * Frame * 1000));
    game.Step(leftOut > 0 ? 0.25f : 1 / 60.0f);
  }

  // The order matters, since the first thing found decides. A match counts as going on only if its
  // verified frame has a higher number than at the last look: 40 and then 55 is a match, 55 again
  // stands still. Without a frame the number is 0.
  std::string look() {
    const auto* frame = client::VerifiedFrame();
    const int earlier = std::exchange(tick, frame ? frame->Number() : 0);
    if (player.Find("Container/TrophyRoadMain")) return "menu";
    if (player.Find("Continue")) return "result";
    if (player.Find("Band/Settings")) return tick > earlier ? "match" : "a match that stands still";
    if (player.Sees("VS")) return "face-off";
    if (player.Find("Cancel")) return "search";
    return "nothing: " + ScriptedPlayer::Screen();
  }

  Pipe& pipe;
  ScriptedPlayer player;
  std::optional<FarServer> server;
  HiddenGame game;
  int tick = 0;
};

enum class Trouble { TheServerEnds, AGameStandsStill, AGameIsKilled };
ENUM_NAMES(Trouble, TheServerEnds, AGameStandsStill, AGameIsKilled)

struct Case {
  Trouble What;
  double Seconds;  // until the server, or the game, is there again
};
constexpr Case Cases[] = {{Trouble::TheServerEnds, 2},     {Trouble::TheServerEnds, 10},
                          {Trouble::TheServerEnds, 100},   {Trouble::AGameStandsStill, 10},
                          {Trouble::AGameStandsStill, 60}, {Trouble::AGameStandsStill, 300},
                          {Trouble::AGameIsKilled, 2},     {Trouble::AGameIsKilled, 60}};
// Spelled as look() tells them, because Play waits for an equal sight. Only "loading" is never
// seen: it stands for trouble right after the start, with no match wanted.
constexpr const char* Moments[] = {"loading", "search", "face-off", "match", "result"};

// Both games and their server.
class World {
 public:
  World() { StartServer(); }
  ~World() {
    for (Seat& seat : seats) Kill(seat);
  }

  struct Seat {
    // Outlives the process, so a game that was killed and opened again finds what it had stored.
    const base::TestFolder Folder;
    FarProcess Process{};
    std::optional<FarGame> Game = {};
    bool StandsStill = false;
    // When it last saw something other than a menu or a moving match.
    double FineSince = 0;
  };

  // A later server opens the same database, so the accounts outlast the old one. Games that are
  // already open are handed over to it.
  void StartServer() {
    server.emplace(server::ServerSettings{.Database = folder / "accounts.db",
                                          .Content = assets + "/server",
                                          .MatchAssets = server::TestMatchAssets(),
                                          .Clock = [this] { return utc(); },
                                          .Chance = chance});
    for (Seat& seat : seats)
      if (seat.Game) seat.Game->UseServer(&*server);
  }
  void StopServer() {
    // The games hold a pointer to the server and must let go before it is destroyed.
    for (Seat& seat : seats)
      if (seat.Game) seat.Game->UseServer(nullptr);
    server.reset();
  }
  // Needs a running server. The game lives in a process of its own and gets the present time as
  // its start. Its seed is the seat's number from 1, so it is the same after a kill.
  void Open(Seat& seat, bool wantsMatch, bool concedes = false) {
    const int64_t start = utc();
    seat.Process = InProcess([&, start](Pipe& pipe) -> std::vector<std::string> {
      const auto seed = static_cast<uint64_t>(&seat - seats + 1);
      try {
        Person(pipe, seat.Folder, seed, start).Play(wantsMatch, concedes);
      } catch (const std::exception& error) {
        // Goes back as the report, which Step throws again on this side.
        return {error.what()};
      }
      return {};
    });
    seat.Game.emplace(seat.Process.File, *server, BadConnection{.Lag = 0.03});
  }
  void Kill(Seat& seat) {
    if (!seat.Game) return;
    // Leaves the game no moment to store anything or say goodbye. Waiting for it then clears the
    // dead process away.
    kill(seat.Process.Id, SIGKILL);
    waitpid(seat.Process.Id, nullptr, 0);
    seat.Game.reset();
  }

  // One frame for everybody: what the games sent, then the server, then the answers. A game that
  // stands still is neither heard nor answered, only its missed time is counted, and its FineSince
  // stays as it was.
  void Step() {
    for (Seat& seat : seats) {
      if (!seat.Game || seat.StandsStill) continue;
      if (!seat.Game->Receive()) throw base::Error("a game has ended: " + seat.Game->Report.at(0));
      const std::string& sight = seat.Game->Sight;
      if (sight != "menu" && sight != "match") seat.FineSince = now;
    }
    if (server) server->Update(Frame);
    for (Seat& seat : seats)
      if (seat.Game) seat.StandsStill ? seat.Game->LeaveOut(Frame) : seat.Game->Send(Frame);
    now += Frame;
  }
  void Wait(double seconds) {
    for (const double end = now + seconds; now < end;) Step();
  }
  template <class Condition>
  bool WaitFor(Condition condition, double seconds) {
    for (const double end = now + seconds; now < end && !condition();) Step();
    return condition();
  }
  std::string Sights() const {
    return "one sees " + seats[0].Game->Sight + "\nthe other sees " + seats[1].Game->Sight;
  }

  double Now() const { return now; }

  Seat seats[2];

 private:
  int64_t utc() const { return Start + static_cast<int64_t>(now * 1000); }

  const base::TestFolder folder;
  // Without this change newcomers could be given bots, and the two would not meet.
  const std::string assets =
      ChangedAssets(folder / "assets", "server/matchmaking.json",
                    R"("MatchesAgainstBotsFirst": \d+)", R"("MatchesAgainstBotsFirst": 0)");
  const server::Chance chance = SameChance();
  double now = 0;
  // Declared after the folder, the chance and the time it uses, so that it is destroyed before
  // them.
  std::optional<server::Server> server;
};

// Strikes the first seat alone, or the server and so both. Returns when the trouble is over.
void Make(const Case& trouble, World& world) {
  World::Seat& seat = world.seats[0];
  switch (trouble.What) {
    case Trouble::TheServerEnds:
      world.StopServer();
      world.Wait(trouble.Seconds);
      return world.StartServer();
    case Trouble::AGameStandsStill:
      seat.StandsStill = true;
      world.Wait(trouble.Seconds);
      seat.StandsStill = false;
      return;
    case Trouble::AGameIsKilled:
      world.Kill(seat);
      world.Wait(trouble.Seconds);
      // Wants no new match: a player who was in one has to be led back to it.
      return world.Open(seat, false);
  }
}

void Play(const Case& trouble, const std::string& moment) {
  const std::string name = base::NameOf(trouble.What) + " for " +
                           std::to_string(static_cast<int>(trouble.Seconds)) + " s at " + moment;
  SCOPED_TRACE(name);
  World world;
  const bool wantsMatch = moment != "loading";
  world.Open(world.seats[0], wantsMatch);
  // Only the second concedes, and only to bring the result about in time. The moment is awaited on
  // the first seat, where the trouble strikes.
  world.Open(world.seats[1], wantsMatch, moment == "result");
  if (wantsMatch) {
    const auto isThere = [&] { return world.seats[0].Game->Sight == moment; };
    ASSERT_TRUE(world.WaitFor(isThere, LongestWay)) << world.Sights();
  }
  world.Wait(0.5);
  Make(trouble, world);
  const double end = world.Now();
  // Counts from the trouble's end, so that nothing seen before it helps. Each sight other than a
  // menu or match starts the five seconds anew.
  for (World::Seat& seat : world.seats) seat.FineSince = end;
  const auto areFine = [&] {
    return std::ranges::all_of(world.seats, [&](const World::Seat& seat) {
      return world.Now() > seat.FineSince + Settled;
    });
  };
  EXPECT_TRUE(world.WaitFor(areFine, LongestWayOn)) << world.Sights();
  // Without the settled time: if both are fine from 7 seconds on, the wait ends after 12 and about
  // 7 is printed.
  std::cout << name << ": " << world.Now() - end - Settled << " s\n" << world.Sights() << std::endl;
}

TEST(Troubles, AreSoonForgotten) {
  // There are 40 pairs. Without the variable, numbers 0, 6, 12 and so on to 36 are played, seven
  // in all, which still reach every moment and every kind of trouble.
  const bool playsAll = FromEnvironment("ALL_TROUBLES", 0) != 0;
  int number = 0;
  for (const char* moment : Moments)
    for (const Case& trouble : Cases)
      if (playsAll || number++ % 6 == 0) Play(trouble, moment);
}

}  // namespace
}  // namespace game
