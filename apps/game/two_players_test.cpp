// Two people on two devices play against each other.
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <array>

#include "apps/game/far_lines_test.h"
#include "apps/game/hidden_game_test.h"
#include "apps/game/scripted_player_test.h"
#include "server/server_test_support.h"

namespace game {
namespace {

using namespace engine;

// Seconds per round of the loop in Play(); server and both lines advance by the same step.
constexpr double Frame = 1 / 60.0;

// What one of them has seen.
struct Impression {
  std::string Result;  // "Victory!"
  std::string Points;  // one's own, then the other's
  int Shots = 0;
  int LongestDelay = 0;  // frames from letting go until the bubble is off
  bool SeesOtherLeave = false;
  std::string Faults;
};

enum class Way { PlaysOn, GivesUp };

class Person {
 public:
  // Every frame of the player exchanges messages first and then steps the game. The callback uses
  // the server, which is only made at the end of the constructor's body, so the player can't be
  // used before that.
  Person(Pipe& pipe, uint64_t seed)
      : game(folder, {.Seed = seed, .HasServer = false}), player([this] {
          server->Exchange();
          game.Step();
        }) {
    game.SkipTutorial();
    game.Open();
    server = std::make_unique<FarServer>(pipe);
  }

  Impression PlayMatch(Way way) {
    player.Tap("Play");
    player.WaitFor("Band/Settings");
    if (way == Way::GivesUp) {
      player.Tap("Band/Settings");
      player.Tap("Concede");
      player.Tap("Yes");
    }
    // Plays until the result can be left: shoots whenever the launcher is there and reads the
    // points every quarter of a second.
    while (!player.Find("Continue")) {
      if (player.Find("bidi/Launcher")) shoot();
      player.Wait(0.25f);
      comparePoints();
    }
    player.Wait(3);
    for (const char* result : {"Victory!", "Defeat", "Draw"})
      if (player.Sees(result)) seen.Result = result;
    seen.SeesOtherLeave = player.Sees("Left the match");
    seen.Points = std::to_string(own) + " to " + std::to_string(others);
    return seen;
  }

 private:
  void shoot() {
    player.Wait(0.5f);
    player.Shoot();
    ++seen.Shots;
    int frames = 0;
    for (; player.Find("bidi/Launcher"); ++frames) {
      // A shot that is still there after 60 rounds is given up. It counts among the shots but not
      // as a delay, so it can't spoil LongestDelay.
      if (frames == 60) return;  // it would have led nowhere
      player.Wait(0);
    }
    seen.LongestDelay = std::max(seen.LongestDelay, frames);
  }
  // "Player 1", "12", "Player 2", "30": one's own come first. They only grow.
  void comparePoints() {
    std::vector<int> points;
    const std::vector<std::string> texts = TextsOnScreen();
    // A number counts only right after a text that begins with "Player ". The texts in the example
    // above give 12 and 30.
    for (size_t i = 1; i < texts.size(); ++i)
      if (texts[i - 1].starts_with("Player ") && std::isdigit(texts[i][0]))
        points.push_back(std::stoi(texts[i]));
    // Unless both numbers are on the screen, the last ones are kept.
    if (points.size() != 2) return;
    if (points[0] < own || points[1] < others) seen.Faults += "Points were taken back. ";
    own = points[0];
    others = points[1];
  }

  // The order matters: the game is built with the folder and the player's callback uses game and
  // server, so members are made from top to bottom and destroyed the other way round.
  const base::TestFolder folder;
  HiddenGame game;
  std::unique_ptr<FarServer> server;
  ScriptedPlayer player;
  Impression seen;
  int own = 0, others = 0;
};

// Lets one play in a process of its own, to which the file leads.
int Begin(uint64_t seed, Way way) {
  // The report is a list of six strings whose order ReportOf() relies on. After an exception the
  // list is just as long, with default values and the error's text as the fault.
  return InProcess([seed, way](Pipe& pipe) -> std::vector<std::string> {
           Impression seen;
           try {
             seen = Person(pipe, seed).PlayMatch(way);
           } catch (const std::exception& error) {
             seen.Faults = error.what();
           }
           return {seen.Result,
                   seen.Points,
                   std::to_string(seen.Shots),
                   std::to_string(seen.LongestDelay),
                   std::to_string(seen.SeesOtherLeave),
                   seen.Faults};
         })
      .File;
}

Impression ReportOf(const FarGame& game) {
  const std::vector<std::string>& all = game.Report;
  // std::to_string turns a bool into "1" or "0", hence the comparison.
  return {all[0], all[1], std::stoi(all[2]), std::stoi(all[3]), all[4] == "1", all[5]};
}

// What both have seen in the end.
std::array<Impression, 2> Play(Way first, Way second, BadConnection secondConnection) {
  const int files[] = {Begin(1, first), Begin(2, second)};
  const base::TestFolder folder;
  // With no matches against bots first, the two can be matched with each other at once.
  const std::string assets =
      ChangedAssets(folder / "assets", "server/matchmaking.json",
                    R"("MatchesAgainstBotsFirst": \d+)", R"("MatchesAgainstBotsFirst": 0)");
  // The server's time is counted here and not taken from the machine. The clock below refers to
  // this variable and gives milliseconds, so 60 rounds move it on by about 1000.
  double now = 1'767'268'800;
  server::Server server({.Database = ":memory:",
                         .Content = assets + "/server",
                         .MatchAssets = server::TestMatchAssets(),
                         .Clock = [&] { return static_cast<int64_t>(now * 1000); },
                         .Chance = SameChance()});
  FarGame near(files[0], server, {});
  FarGame far(files[1], server, secondConnection);
  for (bool isNear = true, isFar = true; isNear || isFar; now += Frame) {
    // A line that has ended isn't asked again and gets nothing more, while the server goes on for
    // the other one.
    isNear = isNear && near.Receive();
    isFar = isFar && far.Receive();
    server.Update(Frame);
    if (isNear) near.Send(Frame);
    if (isFar) far.Send(Frame);
  }
  // Collects the players' processes until none is left.
  while (wait(nullptr) > 0) {
  }
  return {ReportOf(near), ReportOf(far)};
}

TEST(TwoPlayers, OnlyTheOthersShotsComeLate) {
  const auto [one, other] = Play(Way::PlaysOn, Way::PlaysOn, {.Lag = 0.15, .Loss = 0.05f});
  for (const Impression& seen : {one, other}) {
    EXPECT_EQ(seen.Faults, "");
    EXPECT_GT(seen.Shots, 2);
    // Four frames are about 67 ms, less than half of the 150 ms of lag. A shot that waited for the
    // server's answer would take at least nine frames on the slow device.
    EXPECT_LE(seen.LongestDelay, 4);
  }
  const auto turned = [](const std::string& points) {
    // "12 to 30" has its middle at 2; what follows the four characters of " to " comes first,
    // which gives "30 to 12".
    const size_t middle = points.find(" to ");
    return points.substr(middle + 4) + " to " + points.substr(0, middle);
  };
  EXPECT_EQ(one.Points, turned(other.Points));
  const std::map<std::string, std::string> opposite = {
      {"Victory!", "Defeat"}, {"Defeat", "Victory!"}, {"Draw", "Draw"}};
  // Stops the test here, since at() below would throw for a result that isn't in the map.
  ASSERT_TRUE(opposite.contains(one.Result)) << one.Result;
  EXPECT_EQ(opposite.at(one.Result), other.Result);
}

// Nobody has any points yet: they don't tell why somebody has won.
TEST(TwoPlayers, WhoeverWinsBecauseTheOtherOneGivesUpIsToldSo) {
  const auto [leaver, winner] = Play(Way::GivesUp, Way::PlaysOn, {});
  EXPECT_EQ(leaver.Faults + winner.Faults, "");
  EXPECT_EQ(leaver.Result, "Defeat");
  EXPECT_FALSE(leaver.SeesOtherLeave);
  EXPECT_EQ(winner.Result, "Victory!");
  EXPECT_TRUE(winner.SeesOtherLeave);
}

}  // namespace
}  // namespace game
