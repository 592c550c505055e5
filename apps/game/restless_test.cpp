// Somebody who touches everything, while servers stop and connections break: what no list of cases holds.
// The same seed does the same on every machine. This tries another one, for ten hours of the game:
//
//   SEED=7 RESTLESS_SECONDS=36000 build/release/bin/game_tests --gtest_filter='Restless.*'
#include <gtest/gtest.h>
#include <malloc.h>

#include <cmath>
#include <cstdlib>
#include <deque>
#include <iostream>
#include <map>

#include "apps/game/hidden_game_test.h"
#include "apps/game/scripted_player_test.h"
#include "client/core/logging/brackwenlog.h"
#include "engine/ui/input.h"

namespace game {
namespace {

using namespace engine;

// All in seconds of the game.
constexpr double LongestLock = 15;  // without anything to touch
// Without the menu, or without a match: who never aims needs half an hour for the tutorial.
constexpr double LongestAbsence = 3600;
constexpr double Settled = 20;  // after the server has come back, nothing may fail any more
constexpr double MemoryWindow = 1800;

constexpr int DearestMatch = 30;  // coins, with whatever character

// In KB. Sanitisers keep no such account: it is 0 then.
size_t Memory() { return mallinfo2().uordblks / 1024; }
constexpr size_t MemoryOfClosedGame = 4000;

// What is said although all is well.
constexpr const char* Harmless = "but No link found";

class RestlessPlayer : client::ILogger {
 public:
  RestlessPlayer(uint64_t seed, bool hasStarLevels)
      : game(folder, {.Seed = seed, .HasStarLevels = hasStarLevels}), dice(seed) {}
  ~RestlessPlayer() override { client::Brackwenlog::Init(); }

  void PlayFor(double seconds) {
    open();
    while (game.Seconds < seconds && !testing::Test::HasFailure()) {
      const std::vector<Touchable> controls = WhatCanBeTouched();
      watch(controls);
      doSomething(controls);
      wait(1, chance(0.1f) ? 240 : 30);
      if (game.Seconds > endOfVisit) comeBackLater();
    }
  }

 private:
  // --- Chance

  int number(int low, int high) {
    return low + static_cast<int>(dice.Bits() % static_cast<uint32_t>(high - low + 1));
  }
  bool chance(float part) { return dice.Value() < part; }
  Vector2 anywhere() { return Vector2(dice.Value(), dice.Value()) * Screen::Size(); }
  template <class T, size_t count>
  T oneOf(const T (&all)[count]) {
    return all[static_cast<size_t>(number(0, count - 1))];
  }

  // --- Time

  void step() {
    if (game.Seconds >= serverComesBack) game.StartServer();
    if (!game.CanReachServer() || game.ServerSleeps > 0) lastTrouble = game.Seconds;
    const bool hitches = chance(0.002f);
    game.Step(hitches ? 0.25f : 1 / 60.0f);
  }
  void wait(int fewest, int most) {
    for (int frames = number(fewest, most); frames > 0; --frames) step();
  }
  void open() {
    game.Open();
    client::Brackwenlog::AddLogger(*this, client::LogSeverity::Error);
    // Short visits as well as whole evenings.
    endOfVisit = game.Seconds + 30 * std::exp2(static_cast<double>(dice.Range(0, 9)));
    lastTouchable = lastMenu = lastMatch = lastTrouble = game.Seconds;
    leastMemory = leastAtFirst = 0;
    nextWindow = game.Seconds + MemoryWindow;
  }
  void comeBackLater() {
    // Other modes and characters, now and then, or money.
    if (game.CanReachServer() && client::HostedAuthentication::CurrentUser()) {
      game.Ask("POST", "debug/add-trophies",
               "{\"Amount\": " + std::to_string(number(-200, 1000)) + "}");
      if (chance(0.3f)) game.Ask("GET", "debug/set-coins?coins=" + std::to_string(number(0, 3000)));
    }
    const client::AuthenticatedUserPtr user = client::HostedAuthentication::CurrentUser();
    if (chance(0.3f)) {
      note("the system ends the game");
      game.Kill();
    } else {
      game.Close();
      Preferences::SetInt("SkipTutorial", chance(0.8f));
    }
    EXPECT_LT(Memory(), MemoryOfClosedGame) << "the game leaves something behind when it is closed";
    game.Utc += number(1, chance(0.2f) ? 200'000 : 600) * 1000ll;
    note("come back");
    open();
    const client::AuthenticatedUserPtr now = client::HostedAuthentication::CurrentUser();
    if ((user ? user->UserId : "") != (now ? now->UserId : "")) fail("the account is another one");
  }

  // The menu never shows what isn't there. It may show less: a match that was left is settled later.
  void compareCoins() {
    lastComparison = game.Seconds;
    wait(180, 180);  // they count up
    std::string shown = ScriptedPlayer::TextAfter("<sprite name=coin> ");
    std::erase(shown, ',');
    const int known = game.Account().coins;
    if (!shown.empty() && std::stoi(shown) > known)
      fail(shown + " coins are shown, and there are " + std::to_string(known));
  }

  // --- Deeds

  void note(const std::string& deed) {
    deeds.push_back(std::to_string(game.Seconds) + " " + deed);
    if (deeds.size() > 40) deeds.pop_front();
  }
  void tap(Vector2 place) {
    Input::MoveFinger(1, TouchPhase::Began, place);
    wait(1, 6);
    Input::MoveFinger(1, TouchPhase::Ended, place);
  }
  void drag(Vector2 from, Vector2 to) {
    const int frames = number(3, 60);
    Input::MoveFinger(1, TouchPhase::Began, from);
    for (int i = 1; i <= frames; ++i) {
      step();
      const float part = static_cast<float>(i) / static_cast<float>(frames);
      Input::MoveFinger(1, TouchPhase::Moved, Lerp(from, to, part));
    }
    wait(0, 30);
    Input::MoveFinger(1, chance(0.05f) ? TouchPhase::Cancelled : TouchPhase::Ended, to);
  }
  // Rather one that is hardly known yet.
  void tapControl(const std::vector<Touchable>& controls) {
    const Touchable* chosen = nullptr;
    for (int tries = 0; tries < 3; ++tries) {
      const Touchable& one =
          controls[static_cast<size_t>(number(0, static_cast<int>(controls.size()) - 1))];
      if (!chosen || taps[one.Name] < taps[chosen->Name]) chosen = &one;
    }
    ++taps[chosen->Name];
    note("tap " + chosen->Name + " \"" + chosen->Text + "\"");
    tap(chosen->Place);
  }
  void lookAway() {
    Engine::SetFocus(false);
    const bool isPaused = chance(0.5f);
    if (isPaused) Engine::PauseChanged.Raise(true);
    wait(1, 300);
    // A phone may lie in a pocket for days.
    if (isPaused && chance(0.2f)) Time::SetUtc(Time::Utc() + number(1, 200'000) * 1000ll);
    if (isPaused) Engine::PauseChanged.Raise(false);
    Engine::SetFocus(true);
  }
  void pressKeys() {
    const Key key = oneOf({Key::Escape, Key::Enter, Key::Tab, Key::Backspace, Key::Space});
    Input::PressKey(key);
    step();
    Input::ReleaseKey(key);
    Input::Type(oneOf({"Mila", "\xF0\x9F\x8E\x88 \xD9\x85", "<b>", "   "}));
  }

  void doSomething(const std::vector<Touchable>& controls) {
    const int thousandth = number(0, 999);
    const auto happens = [&](int before, const char* what) {
      if (thousandth >= before) return false;
      if (*what) note(what);
      return true;
    };
    if (happens(500, "")) {
      if (!controls.empty()) tapControl(controls);
    } else if (happens(600, "tap anywhere")) {
      tap(anywhere());
    } else if (happens(810, "pull the sling")) {
      drag(Vector2(0.5f, 0.18f) * Screen::Size(),
           Vector2(dice.Range(0.1f, 0.9f), 0.05f) * Screen::Size());
    } else if (happens(900, "drag")) {
      drag(anywhere(), anywhere());
    } else if (happens(920, "two fingers")) {
      Input::MoveFinger(2, TouchPhase::Began, anywhere());
      tap(anywhere());
      Input::MoveFinger(2, TouchPhase::Ended, anywhere());
    } else if (happens(940, "keys")) {
      pressKeys();
    } else if (happens(960, "look away")) {
      lookAway();
    } else if (happens(970, "wheel")) {
      Input::TurnWheel({0, dice.Range(-5, 5)});
    } else if (happens(980, "another shape of the window")) {
      Screen::Set({oneOf({1080.0f, 1536.0f, 540.0f, 1000.0f}), dice.Range(1920, 2400)});
    } else if (happens(985, "connections break")) {
      game.CutLines();
      serverComesBack = game.Seconds + static_cast<double>(dice.Range(0, 20));
    } else if (happens(988, "the server stops")) {
      game.StopServer();
      serverComesBack = game.Seconds + static_cast<double>(dice.Range(0, 40));
    } else if (happens(992, "the server is slow")) {
      game.ServerSleeps = static_cast<double>(dice.Range(0, 8));
    } else if (happens(994, "memory is low")) {
      Engine::MemoryIsLow.Raise();
    }
  }

  // --- Findings

  void fail(const std::string& what) {
    std::string text = what + "\n" + ScriptedPlayer::Screen();
    text += "\nbefore that:\n";
    for (const std::string& deed : deeds) text += deed + "\n";
    ADD_FAILURE() << text;
  }
  void Log(const std::string& message, client::LogSeverity, const client::LogTags&) override {
    if (message.find(Harmless) != message.npos) return;
    if (game.Seconds > lastTrouble + Settled) fail("an error: " + message);
  }

  void watch(const std::vector<Touchable>& controls) {
    const double now = game.Seconds;
    if (!controls.empty() || now < lastTrouble + 1) lastTouchable = now;
    for (const Touchable& one : controls) {
      if (one.Name == "Play/Button") lastMenu = now;
      if (one.Name == "HUD/OwnPod") lastMatch = now;
    }
    if (now > lastTouchable + LongestLock) fail("nothing can be touched");
    if (now > lastMenu + LongestAbsence) fail("there is no way to the menu");
    if (now > lastMatch + LongestAbsence) {
      const bool canPay = now > lastTrouble + Settled && game.Account().coins >= DearestMatch;
      if (canPay) fail("there is no way into a match");
      endOfVisit = now;  // coins come another day
    }
    if (lastMenu == now && now > std::max(lastTrouble + Settled, lastComparison + 60))
      compareCoins();
    watchMemory();
  }
  // The least of each half hour within a visit, from the second one on: the first one fills what is kept.
  void watchMemory() {
    leastMemory = std::min(leastMemory, Memory());
    if (game.Seconds < nextWindow) return;
    nextWindow += MemoryWindow;
    if (leastMemory > 0) {
      std::cout << "after " << game.Seconds << " s: " << leastMemory << " KB" << std::endl;
      if (leastAtFirst == 0) leastAtFirst = leastMemory;
      if (leastMemory > leastAtFirst * 7 / 5) fail("the memory grows");
    }
    leastMemory = Memory();
  }

  const TestFolder folder;
  HiddenGame game;
  Dice dice;
  std::deque<std::string> deeds;  // the last ones
  std::map<std::string, int> taps;
  double endOfVisit = 0, serverComesBack = 0;
  double lastTouchable = 0, lastMenu = 0, lastMatch = 0, lastTrouble = 0, lastComparison = 0;
  size_t leastMemory = 0, leastAtFirst = 0;
  double nextWindow = 0;
};

int FromEnvironment(const char* name, int otherwise) {
  const char* text = std::getenv(name);
  return text ? std::atoi(text) : otherwise;
}

void Play(bool hasStarLevels) {
  // The third one soon comes back, and sees most.
  RestlessPlayer(static_cast<uint64_t>(FromEnvironment("SEED", 3)), hasStarLevels)
      .PlayFor(FromEnvironment("RESTLESS_SECONDS", 400));
}

TEST(Restless, FindsAWayOnFromEverywhere) { Play(false); }
TEST(Restless, FindsAWayOnInTheOtherMenu) { Play(true); }

}  // namespace
}  // namespace game
