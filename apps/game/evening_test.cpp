// The first evening: from an empty device through the whole game, played by somebody who sees only the
// screen and has only a finger. Somebody at the server makes the trophies come faster.
#include <gtest/gtest.h>

#include <set>

#include "apps/game/hidden_game_test.h"
#include "apps/game/scripted_player_test.h"

namespace game {
namespace {

using namespace engine;

enum class Ending { Played, Conceded, Closed };

class Evening : public testing::Test {
 protected:
  // --- Whole visits

  void LearnToPlay() {
    Shoot();
    player.Tap("Continue");
    player.Tap("Let's go!");
    player.Tap("ContentContainer/Name");
    for (int i = 0; i < 20; ++i) player.Press(Key::Backspace);
    player.Type("Mila");
    player.Tap("Save");
    player.Wait(1);
    EXPECT_TRUE(player.Sees("Mila"));
  }

  void ComeBack(int hoursLater) {
    game.Close();
    game.Utc += hoursLater * 3'600'000ll;
    game.Open();
    GoOnTo("Play");
    player.Wait(3);  // numbers count up
  }

  void Play(Ending ends) {
    ++matches;
    if (ends == Ending::Closed) return Shoot(4);  // it is lost
    if (ends == Ending::Conceded) {
      player.Tap("Band/Settings");
      player.Tap("Concede");
      player.Tap("Yes");
    }
    Shoot();
    player.Wait(3);
    const bool hasWon = player.Sees("Victory!");
    victories += hasWon;
    EXPECT_TRUE(hasWon || player.Sees("Defeat") || player.Sees("Draw")) << player.Screen();
    trophies = player.TextAfter("<sprite name=trophy> ");  // one's own come first
    GoOnTo("Play");
    player.Wait(3);
    EXPECT_TRUE(player.Sees(trophies)) << trophies << "\n" << player.Screen();
  }

  void OpenChest() {
    player.Tap("Container/Store");
    player.Tap("Row/chest_item");
    player.Wait(2);
    EXPECT_TRUE(player.Sees("Rewards")) << player.Screen();
    GoOnTo("TrophyRoadMain");
  }

  // --- Menus

  // Through all that opens by itself, until that can be touched.
  void GoOnTo(const std::string& goal) {
    for (int tries = 0; tries < 200; ++tries) {
      const std::vector<std::string> texts = TextsOnScreen();
      if (player.Find(goal)) return;
      read.insert(texts.begin(), texts.end());
      const auto joins = std::find(texts.begin(), texts.end(), "joins your team");
      if (joins != texts.end()) newestStar = joins[-1];
      player.GoOn();
      player.Wait(0.5f);
    }
    throw base::Error("There is no way to " + goal + ".\n" + player.Screen());
  }

  // The newest one lies beside those that are still locked.
  void ChooseNewestStar() {
    for (int tries = 0; tries < 8 && !player.Sees(newestStar); ++tries) {
      Vector2 last;
      for (const Touchable& one : WhatCanBeTouched())
        if (one.Name == "Content/booster_button" && one.Text.starts_with("<sprite name=token>"))
          last = one.Place;
      player.Tap(last);
      player.Wait(1);
      if (!player.Sees(newestStar)) player.Drag(last, {0, last.Y});
      player.Wait(1);
    }
    EXPECT_TRUE(player.Sees(newestStar)) << newestStar << player.Screen();
  }

  void LookInto(const std::string& door, const std::string& expected, const std::string& wayBack) {
    player.Tap(door);
    player.Wait(1.5f);
    EXPECT_TRUE(player.Sees(expected)) << door << "\n" << player.Screen();
    player.Tap(wayBack);
    player.Wait(1);
  }

  // --- Matches

  // So many turns, or all that there are.
  void Shoot(int turns = 200) {
    for (int turn = 0; turn < turns && !player.Find("Continue"); ++turn) {
      player.TakeTurn();
      player.Wait(1);
    }
  }

  const base::TestFolder folder;
  HiddenGame game{folder, {}};
  ScriptedPlayer player{[this] { game.Step(); }};
  std::set<std::string> read;
  std::string newestStar = "Captain";
  int matches = 0, victories = 0;
  std::string trophies = "0";
};

struct Visit {
  int MoreTrophies;  // than the last time
  int HoursLater;    // each hour has another kind of match, if it is known already
  Ending Ends;
};
// Each has another character, however the matches end.
constexpr Visit Visits[] = {{0, 0, Ending::Played},   {60, 1, Ending::Conceded},
                            {130, 1, Ending::Closed}, {210, 1, Ending::Played},
                            {220, 1, Ending::Played}, {290, 1, Ending::Played},
                            {400, 17, Ending::Played}};

TEST_F(Evening, LeadsThroughTheWholeGame) {
  game.Open();
  LearnToPlay();
  std::set<std::string> stars, places;
  for (const Visit& visit : Visits) {
    SCOPED_TRACE(matches);
    game.Ask("POST", "debug/add-trophies",
             "{\"Amount\": " + std::to_string(visit.MoreTrophies) + "}");
    ComeBack(visit.HoursLater);
    ChooseNewestStar();
    stars.insert(newestStar);
    places.insert(player.TextAfter("Now: "));
    player.Tap("Play");
    player.WaitFor("OwnPod");
    Play(visit.Ends);
  }
  EXPECT_EQ(stars.size(), 7u);
  EXPECT_EQ(places.size(), 4u);
  for (const char* news : {"Battle", "Multiplier", "Laser", "Novice League",
                           "Good to see you again! Here are some coins for your next matches."})
    EXPECT_TRUE(read.contains(news)) << news;

  LookInto("Settings/Button", "Settings", "CloseButton");
  LookInto("Content/Avatar", "Your profile", "CloseButton");
  LookInto("Roads/Road", "Trophy road", "Back");
  LookInto("Roads/Board", "Best players", "Back");
  OpenChest();

  ComeBack(0);
  const protocol::UserData account = game.Account();
  EXPECT_EQ(account.displayName, "Mila");
  EXPECT_EQ(account.GamesPlayed, matches);
  EXPECT_EQ(account.wins, victories);
  EXPECT_EQ(player.TextAfter("<sprite name=coin> "), WithCommas(account.coins));
  EXPECT_TRUE(player.Sees(trophies)) << trophies << "\n" << player.Screen();
}

// Its popup comes with the menu, which then takes no touches.
TEST_F(Evening, ASeasonMayEndBehindAnotherPage) {
  game.SkipTutorial();
  game.Open();
  GoOnTo("Play");
  game.Ask("POST", "debug/add-trophies", R"({"Amount": 300})");
  ComeBack(0);
  for (const char* page : {"Roads/Road", "Roads/Board"}) {
    GoOnTo("Play");
    player.Tap("Play");
    player.WaitFor("OwnPod");
    Play(Ending::Conceded);  // only who has played has a place in the season
    player.Tap(page);
    player.Wait(1.5f);
    Time::SetUtc(Time::Utc() + 7 * 24 * 3'600'000ll);
    player.Wait(3);
    player.Tap("Back");
    player.Wait(2);
    EXPECT_TRUE(player.Find("Claim")) << page << "\n" << player.Screen();
    EXPECT_FALSE(player.Find("Play")) << page << "\n" << player.Screen();
  }
}

// At once, in the next face-off, and the next day.
TEST_F(Evening, ANewNameAndTitleAreSeenEverywhere) {
  game.SkipTutorial();
  game.Open();
  player.WaitFor("Play");
  game.Ask("POST", "debug/add-trophies", R"({"Amount": 700})");
  ComeBack(0);
  const auto expectBoth = [&] {
    EXPECT_TRUE(player.Sees("Zoe")) << player.Screen();
    EXPECT_TRUE(player.Sees("Popper")) << player.Screen();
  };

  player.Tap("Content/Avatar");
  player.Tap("ContentContainer/Name");
  for (int i = 0; i < 20; ++i) player.Press(Key::Backspace);
  player.Type("Zoe");
  player.Tap("Title/Next");
  player.Tap("Save");
  player.Wait(1.5f);
  expectBoth();

  player.Tap("Play");
  for (int i = 0; i < 200 && !player.Sees("VS"); ++i) player.Wait(0.1f);
  player.Wait(1.5f);  // until the two stand
  EXPECT_TRUE(player.Sees("VS")) << player.Screen();
  expectBoth();
  ComeBack(20);
  expectBoth();
}

}  // namespace
}  // namespace game
