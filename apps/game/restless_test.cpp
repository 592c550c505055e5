// Somebody who touches everything, while servers stop and connections break: what no list of cases holds.
// The same seed does the same on every machine. This tries another one, for ten hours of the game:
//
//   SEED=7 RESTLESS_SECONDS=36000 build/release/bin/game_tests --gtest_filter='Restless.*'
#include <gtest/gtest.h>
#include <malloc.h>

#include <cmath>
#include <iostream>

#include "apps/game/hidden_game_test.h"
#include "apps/game/restless_finger_test.h"
#include "client/core/logging/brackwenlog.h"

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
      : game(folder, {.Seed = seed, .HasStarLevels = hasStarLevels}),
        finger(seed, [this] { step(); }) {}
  ~RestlessPlayer() override { client::Brackwenlog::Init(); }

  void PlayFor(double seconds) {
    open();
    while (game.Seconds < seconds && !testing::Test::HasFailure()) {
      const std::vector<Touchable> controls = WhatCanBeTouched();
      watch(controls);
      finger.Chance(0.015f) ? makeTrouble() : finger.DoSomething(controls);
      finger.Wait(1, finger.Chance(0.1f) ? 240 : 30);
      if (game.Seconds > endOfVisit) comeBackLater();
    }
  }

 private:
  // --- Time

  void step() {
    if (game.Seconds >= serverComesBack) game.StartServer();
    if (!game.CanReachServer() || game.ServerSleeps > 0) lastTrouble = game.Seconds;
    const bool hitches = finger.Chance(0.002f);
    game.Step(hitches ? 0.25f : 1 / 60.0f);
  }
  void open() {
    game.Open();
    client::Brackwenlog::AddLogger(*this, client::LogSeverity::Error);
    // Short visits as well as whole evenings.
    endOfVisit = game.Seconds + 30 * std::exp2(static_cast<double>(finger.Range(0, 9)));
    lastTouchable = lastMenu = lastMatch = lastTrouble = game.Seconds;
    leastMemory = leastAtFirst = 0;
    nextWindow = game.Seconds + MemoryWindow;
  }
  void comeBackLater() {
    // Other modes and characters, now and then, or money.
    if (game.CanReachServer() && client::HostedAuthentication::CurrentUser()) {
      game.Ask("POST", "debug/add-trophies",
               "{\"Amount\": " + std::to_string(finger.Number(-200, 1000)) + "}");
      if (finger.Chance(0.3f))
        game.Ask("GET", "debug/set-coins?coins=" + std::to_string(finger.Number(0, 3000)));
    }
    const client::AuthenticatedUserPtr user = client::HostedAuthentication::CurrentUser();
    if (finger.Chance(0.3f)) {
      finger.Note("the system ends the game");
      game.Kill();
    } else {
      game.Close();
      Preferences::SetInt("SkipTutorial", finger.Chance(0.8f));
    }
    EXPECT_LT(Memory(), MemoryOfClosedGame) << "the game leaves something behind when it is closed";
    game.Utc += finger.Number(1, finger.Chance(0.2f) ? 200'000 : 600) * 1000ll;
    finger.Note("come back");
    open();
    const client::AuthenticatedUserPtr now = client::HostedAuthentication::CurrentUser();
    if ((user ? user->UserId : "") != (now ? now->UserId : "")) fail("the account is another one");
  }

  // The menu never shows what isn't there. It may show less: a match that was left is settled later.
  void compareCoins() {
    lastComparison = game.Seconds;
    finger.Wait(180, 180);  // they count up
    std::string shown = ScriptedPlayer::TextAfter("<sprite name=coin> ");
    std::erase(shown, ',');
    const int known = game.Account().coins;
    if (!shown.empty() && std::stoi(shown) > known)
      fail(shown + " coins are shown, and there are " + std::to_string(known));
  }

  void makeTrouble() {
    switch (finger.Number(0, 3)) {
      case 0:
        finger.Note("connections break");
        game.CutLines();
        serverComesBack = game.Seconds + finger.Number(0, 20);
        return;
      case 1:
        finger.Note("the server stops");
        game.StopServer();
        serverComesBack = game.Seconds + finger.Number(0, 40);
        return;
      default:
        finger.Note("the server is slow");
        game.ServerSleeps = finger.Number(0, 8);
    }
  }

  // --- Findings

  void fail(const std::string& what) {
    ADD_FAILURE() << what << "\n" << ScriptedPlayer::Screen() << finger.Deeds();
  }
  void Log(const std::string& message, client::LogSeverity, const client::LogTags&) override {
    if (message.find(Harmless) != message.npos) return;
    if (game.Seconds > lastTrouble + Settled) fail("an error: " + message);
  }

  void watch(const std::vector<Touchable>& controls) {
    const double now = game.Seconds;
    const bool canGoOn = !controls.empty() || ScriptedPlayer::Sees("Tap to go on");  // anywhere
    if (canGoOn || now < lastTrouble + 1) lastTouchable = now;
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

  const base::TestFolder folder;
  HiddenGame game;
  RestlessFinger finger;
  double endOfVisit = 0, serverComesBack = 0;
  double lastTouchable = 0, lastMenu = 0, lastMatch = 0, lastTrouble = 0, lastComparison = 0;
  size_t leastMemory = 0, leastAtFirst = 0;
  double nextWindow = 0;
};

void Play(bool hasStarLevels) {
  // The third one soon comes back, and sees most.
  RestlessPlayer(FromEnvironment("SEED", 3), hasStarLevels)
      .PlayFor(static_cast<double>(FromEnvironment("RESTLESS_SECONDS", 400)));
}

TEST(Restless, FindsAWayOnFromEverywhere) { Play(false); }
TEST(Restless, FindsAWayOnInTheOtherMenu) { Play(true); }

}  // namespace
}  // namespace game
