#include "client/match/game_statistics_collector.h"

#include <gtest/gtest.h>

#include "client/match/played_match_test.h"
#include "client/match/sim_event_listener.h"
#include "simulation/schema/commands.h"

namespace client {
namespace {

// The match before it was quit, so that nobody has disposed of what it counted.
TEST(GameStatistics, CountEachRoundOnce) {
  PlayedMatch match;
  GameStatisticsCollector collector;
  collector.Start();
  collector.Start();
  match.Start();
  int turns = 0;
  SimEventListener own;
  own.Subscribe<simulation::EventTurnStarted>([&](const auto&) { ++turns; });
  for (int turn = 1; turn <= 4; ++turn) {
    ASSERT_TRUE(match.Until([&] { return turns == turn; }));
    const int seat = match.F().ActivePlayerRef().Seat();
    RunningMatch()->SendCommand(seat, simulation::PassTurnCommand{});
  }
  EXPECT_EQ(collector.Stats.TotalGameRounds, 2);
  collector.Dispose();
}

}  // namespace
}  // namespace client
