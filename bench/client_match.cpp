// What a board costs to be shown. The labels name the goals.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "client/match/played_match_test.h"
#include "client/match/views/entity_visual_updater.h"
#include "client/online/host/test_host.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

// Times the loading of the bubble catalogue from nothing, and one view update of a board where
// nothing moves. Each benchmark plays in a PlayedMatch of its own. The second waits until a local
// person is to move, then raises CallbackUpdateView itself, so its loop times the handlers without
// a tick or a frame of the engine.
void Catalogue(benchmark::State& state) {
  PlayedMatch match;
  BubbleSet& catalogue = match.catalogue.BubbleSet();
  for (auto _ : state) {
    state.PauseTiming();
    // Untimed; without it a pass would find the catalogue already loaded.
    catalogue.UnloadBubblesConfig();
    state.ResumeTiming();
    // Loading goes on while the engine steps.
    const auto loading = catalogue.LoadBubblesConfig();
    while (loading.IsPending()) Engine::Step(0);
  }
  state.SetLabel("goal: 100 ms");
}
BENCHMARK(Catalogue)->Unit(benchmark::kMillisecond);

void BoardAtRest(benchmark::State& state) {
  PlayedMatch match;
  match.services.Add<IGameHostService, TestHost>();
  Instantiate(Resources::Load<SceneObject>("Bubbles/board"));
  match.Start();
  match.Until([&] { return PlayerUtils::IsActivePlayerLocalHuman(match.F()); });
  match.Frames(240);  // marbles turn over as the turn starts
  lockstep::CallbackUpdateView update;
  update.Game = RunningMatch();
  const size_t before = allocations;
  for (auto _ : state) lockstep::SimulationCallbacks::Default().Raise(update);
  state.counters["allocations"] =
      static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
  state.SetLabel("goal: 0.2 ms, 0 allocations");
}
BENCHMARK(BoardAtRest)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
