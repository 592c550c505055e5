// Figures of analytics: the longest event, on its way to services that are off.
#include <benchmark/benchmark.h>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/services/test_services.h"
#include "client/match/game_start_data.h"
#include "client/match/game_stats.h"
#include "client/match/match_analytics_events.h"
#include "client/match/versus_data.h"
#include "client/online/game_data/test_game_data.h"
#include "engine/time/engine.h"

namespace client {
namespace {

// Measures one call of AnalyticsManager::LogEvent together with building the GameEndAnalyticsEvent
// it is given. The setup gives a user twelve boosters and puts a composite of loggers into
// AnalyticsManager::Instance, which the calls in the loop go through. The instance therefore has
// to be set before the loop. It is cleared at the end, so that no logger outlives the engine and
// the services made here.
struct Nobody : IAnalyticsEventLogger {
  void LogEvent(const AnalyticsEvent&) override {}
  void SetUserProperties(const AnalyticsParameters&) override {}
};

void LogTheLongestEvent(benchmark::State& state) {
  Engine engine;
  TestServices services;
  auto& data = services.Add<IDynamicGameData, TestGameData>();
  data.User = std::make_shared<UserData>();
  data.User->inventory.boosters.resize(12, {"Gunner", 1, false, 0, 0});
  // The index makes the names differ, from Gunner0 to Gunner11.
  for (size_t i = 0; i < 12; ++i) data.User->inventory.boosters[i].Type += std::to_string(i);
  data.Config = std::make_shared<Models::GameConfig>();
  GameStartData start;
  start.VersusData = std::make_shared<VersusData>();

  std::vector<std::unique_ptr<IAnalyticsEventLogger>> loggers;
  loggers.push_back(std::make_unique<Nobody>());  // writing to the log is the log's own time
  // Types 1 to 5 come from the factory; 0 is left out, and Nobody stands at the front instead.
  for (int type = 1; type < 6; ++type)
    loggers.push_back(CreateAnalyticsEventLogger(AnalyticsEventLoggerType(type), {}));
  AnalyticsManager::Instance = std::make_unique<CompositeAnalyticsLogger>(std::move(loggers));
  for (auto _ : state)
    AnalyticsManager::LogEvent(GameEndAnalyticsEvent(start, nullptr, {}, nullptr, 0, true, "score",
                                                     {}, {}, 0, 0, 0, 0, 0, 0));
  state.SetLabel("goal: 30 us");
  AnalyticsManager::Instance = nullptr;
}
BENCHMARK(LogTheLongestEvent)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
