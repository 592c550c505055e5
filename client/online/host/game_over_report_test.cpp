/*
 * Runs the same event figures past both seats and all three outcomes, and checks whose score comes
 * first.
 */
#include "client/online/host/game_over_report.h"

#include <gtest/gtest.h>

namespace client {
namespace {

using lockstep::PlayerHandle;
using protocol::GameOverResolutionType;

TEST(GameOverReport, IsWrittenFromTheSideOfThePlayer) {
  const auto none = PlayerHandle(), first = PlayerHandle::OfSeat(0),
             second = PlayerHandle::OfSeat(1);
  struct Case {
    PlayerHandle Winner, Loser;
    bool IsDraw;
    int Seat;
    GameOverResolutionType Resolution;
    int32_t Score, OtherScore;
  };
  // The third case is a draw that still names a winner, so the event's 50 and 20 are used, turned
  // for seat 1. The last two name nobody, so the scores 3 and 4 come from the state; the fourth is
  // a draw without the flag.
  const Case cases[] = {{first, second, false, 0, GameOverResolutionType::Victory, 50, 20},
                        {first, second, false, 1, GameOverResolutionType::Defeat, 20, 50},
                        {first, second, true, 1, GameOverResolutionType::Draw, 20, 50},
                        {none, none, false, 0, GameOverResolutionType::Draw, 3, 4},
                        {none, none, true, 1, GameOverResolutionType::Draw, 4, 3}};
  for (const Case& one : cases) {
    simulation::EventGameOver e;
    e.Winner = one.Winner;
    e.Loser = one.Loser;
    e.IsDraw = one.IsDraw;
    e.WinnerScore = 50;
    e.LoserScore = 20;
    e.WinnerHealth = 7;
    simulation::GameResolutionState state{};
    state.Scores[0] = 3;
    state.Scores[1] = 4;
    const auto report = MakeGameOverReport(e, state, one.Seat);
    EXPECT_EQ(report.resolution, one.Resolution);
    EXPECT_EQ(report.score, one.Score);
    EXPECT_EQ(report.otherScore, one.OtherScore);
    EXPECT_EQ(bool(state.Draw), one.Resolution == GameOverResolutionType::Draw);
    // The winner's health of 7 must land on the opponent's side when the local player lost.
    if (one.Resolution == GameOverResolutionType::Defeat) {
      EXPECT_EQ(report.OpponentHealth, 7);
    }
  }
}

}  // namespace
}  // namespace client
