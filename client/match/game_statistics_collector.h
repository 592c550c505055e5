// Counts what the player at this device does in a match, for the report of its end.
//
//   collector.Start();      // at the start of each match
//   Report(collector.Stats);
//   collector.Dispose();
#pragma once

#include "client/match/game_stats.h"
#include "client/match/sim_event_listener.h"

namespace client {

class GameStatisticsCollector {
 public:
  GameStats Stats;

  void Start();
  void Dispose() { eventListener.ClearListeners(); }

  void OnBubbleLaunched(const simulation::EventBubbleLaunched& e);
  void OnExtraMoveCollected(const simulation::EventExtraMove& e);
  void OnBubbleMatched(const simulation::EventMatch& e);
  void OnKnickknackStateChanged(const simulation::EventKnickKnack& e);
  void OnPlayerHealed(const simulation::EventBattleModeHPHealed& e);
  void OnTurnStarted(const simulation::EventTurnStarted& e);

 private:
  SimEventListener eventListener;
};

}  // namespace client
