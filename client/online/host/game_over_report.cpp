/*
 * Turns the event's figures, which are ordered by winner and loser, into a report ordered by local
 * player and opponent.
 */
#include "client/online/host/game_over_report.h"

#include <utility>

namespace client {

using protocol::GameOverResolutionType;

protocol::GameOverReportData MakeGameOverReport(const simulation::EventGameOver& e,
                                                simulation::GameResolutionState& resolution,
                                                int localSeat) {
  // An event that names neither side counts as a draw even if its flag is not set.
  const bool isDraw = e.IsDraw || (e.Winner.IsNone() && e.Loser.IsNone());
  const bool hasLocalWon = e.Winner == lockstep::PlayerHandle::OfSeat(localSeat);
  resolution.Draw = isDraw;

  protocol::GameOverReportData report;
  report.resolution = isDraw        ? GameOverResolutionType::Draw
                      : hasLocalWon ? GameOverResolutionType::Victory
                                    : GameOverResolutionType::Defeat;
  report.score = e.WinnerScore;
  report.otherScore = e.LoserScore;
  report.UserInitialHealth = e.WinnerInitialHealth;
  report.OpponentInitialHealth = e.LoserInitialHealth;
  report.UserHealth = e.WinnerHealth;
  report.OpponentHealth = e.LoserHealth;
  // With 50 for the winner and 20 for the loser, a local loser gets 20 as score and 50 as
  // otherScore. A draw that names a winner is turned the same way.
  if (!hasLocalWon) {
    std::swap(report.score, report.otherScore);
    std::swap(report.UserInitialHealth, report.OpponentInitialHealth);
    std::swap(report.UserHealth, report.OpponentHealth);
  }
  if (isDraw && e.Winner.IsNone()) {  // then the event has nobody's scores
    report.score = resolution.Scores[localSeat];
    report.otherScore = resolution.Scores[1 - localSeat];
  }
  return report;
}

}  // namespace client
