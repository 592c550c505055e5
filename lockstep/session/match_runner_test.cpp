/*
 * Drives matches through the static functions of MatchRunner, as a client would, with handlers on
 * the default callback and event lists. Those lists and the list of runners outlive a single test,
 * so the fixture clears them after each one. The tests follow a match from start to shutdown,
 * restart one from inside an event, and hand its clock to an outside caller.
 */
#include "lockstep/session/match_runner.h"

#include <gtest/gtest.h>

#include "lockstep/session/small_game_test_support.h"

namespace lockstep::small_game {
namespace {

struct MatchRunnerTest : testing::Test {
  ~MatchRunnerTest() override {
    MatchRunner::ShutdownAll(true);
    // Ended runners leave the list with the next update, so this one is needed to empty it.
    MatchRunner::UpdateAll(0.0);
    SimulationCallbacks::Default().RemoveListener(this);
    SimulationEvents::Default().RemoveListener(this);
  }
  MatchRunner& Start() {
    MatchParameters parameters{.Game = &SmallGame::Instance(),
                               .Config = std::make_shared<Config>(),
                               .Assets = SmallGame::Assets(),
                               .LocalPlayerCount = 2};
    return MatchRunner::StartGame("me", parameters);
  }
  template <class Callback>
  void On(std::function<void(const Callback&)> handler) {
    SimulationCallbacks::Default().Subscribe<Callback>({this}, std::move(handler));
  }
};

TEST_F(MatchRunnerTest, TheDefaultOneIsThereFromTheStartToTheShutdown) {
  EXPECT_EQ(MatchRunner::Default(), nullptr);
  MatchRunner& runner = Start();
  EXPECT_EQ(MatchRunner::Default(), &runner);
  // The match is listed, but there is no simulation before the first update.
  EXPECT_FALSE(runner.IsRunning());
  std::string heard;
  On<CallbackGameStarted>([&](const auto& started) {
    EXPECT_EQ(MatchRunner::Default()->Simulation(), started.Game);
    EXPECT_TRUE(started.Game->VerifiedFrame() && started.Game->PredictedFrame());
    heard += "started ";
  });
  SimulationCallbacks::Default().Subscribe<CallbackUpdateView>(
      {this}, [&](const auto&) { heard += "view "; }, {.Once = true});
  SimulationEvents::Default().Subscribe<EventBounce>(
      {this}, [&](const auto&) { heard += "event "; }, {.Once = true});
  On<CallbackGameDestroyed>([&](const auto& end) {
    heard += "destroyed";
    EXPECT_EQ(end.Game->VerifiedFrame()->Number(), 60);
    // Does nothing more, because the runner counts as ended before this callback is raised.
    // Otherwise it would call itself without end.
    MatchRunner::ShutdownAll(true);
  });
  // Eleven updates: one starts the match, and the other ten run six ticks each, up to tick 60.
  for (int i = 0; i <= 10; ++i) MatchRunner::UpdateAll(0.1);
  MatchRunner::ShutdownAll(false);
  EXPECT_TRUE(runner.IsRunning());
  // Ends the match before its 12 ticks could run, which is why the handler still sees tick 60.
  MatchRunner::UpdateAll(0.2);
  EXPECT_EQ(MatchRunner::Default(), nullptr);
  // Each update raises the view callback before it delivers the events.
  EXPECT_EQ(heard, "started view event destroyed");
}

TEST_F(MatchRunnerTest, CanBeShutDownAndStartedAnewFromInsideAnEvent) {
  Start();
  int bounces = 0;
  SimulationEvents::Default().Subscribe<EventBounce>({this}, [&](const auto&) {
    ++bounces;
    // This happens while the old match is delivering its events; stopping it drops those that are
    // left.
    MatchRunner::ShutdownAll(true);
    // The new match joins the list that UpdateAll is going through, so the same round reaches it
    // and starts it.
    Start();
  });
  for (int i = 0; i < 50 && !bounces; ++i) MatchRunner::UpdateAll(0.1);
  EXPECT_EQ(bounces, 1) << "an ended match says nothing more";
  ASSERT_NE(MatchRunner::Default(), nullptr);
  MatchRunner::UpdateAll(0.1);
  // Started in the round of the bounce, it has run the six ticks of this last update.
  EXPECT_EQ(MatchRunner::Default()->Simulation()->VerifiedFrame()->Number(), 6);
}

TEST_F(MatchRunnerTest, LeavesTheTimeToWhoeverWantsIt) {
  MatchRunner& runner = Start();
  // Set during the first update, which only starts the match. UpdateAll no longer moves it from
  // then on, so it stays at tick 0.
  On<CallbackGameStarted>([&](const auto&) { runner.IsUpdatedFromOutside = true; });
  for (int i = 0; i < 10; ++i) MatchRunner::UpdateAll(0.1);
  EXPECT_EQ(runner.Simulation()->VerifiedFrame()->Number(), 0);
  // A tenth of a second, six ticks, given to the session directly.
  runner.Session()->Update(0.05 * 2);
  EXPECT_EQ(runner.Simulation()->VerifiedFrame()->Number(), 6);
}

}  // namespace
}  // namespace lockstep::small_game
