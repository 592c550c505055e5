// Follows a match to its end: reports who has won, and shows what the backend pays for it. The host
// has one for its whole life.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/match/game_start_data.h"
#include "client/match/game_statistics_collector.h"
#include "client/meta/game_modes/game_mode_info_map.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/time/task.h"
#include "protocol/game_over.h"
#include "simulation/schema/events.h"
#include "simulation/schema/globals.h"

namespace client {

// The backend has the last word on who has won: who leaves a match for good has lost it, whatever the
// points say.
simulation::GameResolutionState AsTold(simulation::GameResolutionState state,
                                       lockstep::PlayerHandle localPlayer,
                                       protocol::GameOverResolutionType told);

class GameOverHostListener : public Tracked {
 public:
  GameOverHostListener(float secondsBeforeGameOver, std::function<void(std::string error)> endGame);

  void OnGameStarted(std::shared_ptr<GameStartData> data, IDynamicGameData& gameData,
                     const GameModeInfo& modeInfo);
  // The match was left: whatever is still to come of it no longer counts.
  void OnGameEnded();
  void Unsubscribe();
  void Destroy();

  const GameStatisticsCollector& StatisticsCollector() const { return statisticsCollector; }

 private:
  void OnGameOver(const simulation::EventGameOver& e);
  void AwaitGameOverEvent();  // the tutorial holds the result back
  void ShowGameOver();        // and lets it go

  void finishTutorial(protocol::GameOverReportData report);
  void reportToBackend(protocol::GameOverReportData report);
  void OnGameOverResultsResponse(const protocol::GameOverReportData& report,
                                 const protocol::GameOverResponseData& answer);
  void logEnd(const protocol::GameOverReportData& report,
              const protocol::GameOverResponseData& answer);
  Task<> showScreen(protocol::GameOverResponseData answer);

  const float delayBeforeGameOver;
  const std::function<void(std::string error)> gameEnded;
  GameStatisticsCollector statisticsCollector;

  // Of the current match.
  int match = 0;  // a number for each, so that late answers are known
  std::shared_ptr<GameStartData> gameStartData;
  IDynamicGameData* dynamicGameData = nullptr;
  std::string analyticName;
  bool awaitShowGameOverEvent = false;
  bool isShowGameOverReceived = false;
  std::function<void()> showGameOverScreen;
  simulation::GameResolutionState gameResolutionState;
  lockstep::PlayerHandle localPlayer;
  client::ObjectiveTrackerType objectiveTrackerType{};
  int startingPlayerForAnalytics = -1;
};

}  // namespace client
