// Counts what the player at this device does in a match, for the report of its end.
//
//   collector.Start();      // at the start of each match
//   Report(collector.Stats);
//   collector.Dispose();
#pragma once

#include "client/flow/match/game_stats.h"

namespace client {

class GameStatisticsCollector {
 public:
  GameStats Stats;

  ~GameStatisticsCollector() { Dispose(); }
  void Start() { Stats = {}; }
  void Dispose() {}
};

}  // namespace client
