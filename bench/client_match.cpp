// What a match costs to be shown. The labels name the goals.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "client/hud/launcher/two_step_confirmation_service.h"
#include "client/match/played_match.h"
#include "client/match/views/entity_visual_updater.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/test_host.h"
#include "engine/device/window.h"
#include "engine/draw/painter.h"
#include "engine/scene/instantiate.h"
#include "simulation/play/restless_person.h"

namespace client {
namespace {

void Catalogue(benchmark::State& state) {
  PlayedMatch match;
  BubbleSet& catalogue = match.catalogue.BubbleSet();
  for (auto _ : state) {
    state.PauseTiming();
    catalogue.UnloadBubblesConfig();
    state.ResumeTiming();
    const auto loading = catalogue.LoadBubblesConfig();
    while (loading.IsPending()) Engine::Step(0);
  }
  state.SetLabel("goal: 100 ms");
}
BENCHMARK(Catalogue)->Unit(benchmark::kMillisecond);

void BoardAtRest(benchmark::State& state) {
  PlayedMatch match;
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

// Matches with all that is seen of them, one after the other; the person presses everything.
struct SeenMatches : PlayedMatch {
  SeenMatches() {
    services.Add<IDynamicGameData, TestGameData>();
    services.Add<IScreenManager, NotedScreens>();
    services.Add<ITwoStepConfirmationService, TwoStepConfirmationService>(catalogue.BubbleSet());
    SubscribeToMatch<lockstep::CallbackPollInput>(cameras, [this](const auto& poll) {
      if (poll.Player == 0) poll.SetInput(simulation::RestlessInput(7, 0, ++tick), true);
    });
  }
  void Open() {
    scene = Instantiate(Resources::Load<SceneObject>("scenes/Game"));
    tick = 0;
    Start(BoosterType::Exploder, "multiplier");
    host.Start->Config = setup.Config;
    Frames(120);  // it is being set up, behind a cover
  }
  void Close() {
    lockstep::MatchRunner::ShutdownAll(true);
    scene->Destroy();
    Frames(2);
  }

  TestHost& host = services.Add<IGameHostService, TestHost>();
  Ref<SceneObject> scene;
  int32_t tick = 0;
};

// During the first shots, without the graphics card's part.
void BusiestFrame(benchmark::State& state) {
  Window::Open({.Size = {108, 192}, .IsHidden = true});
  for (auto _ : state) {
    SeenMatches match;
    match.Open();
    double busiest = 0;
    for (int i = 0; i < 800; ++i) {
      const double before = SecondsOfWork();
      match.Frames(1);
      busiest = std::max(busiest, SecondsOfWork() - before - DrawFigures::Last.SecondsOnCard);
    }
    state.SetIterationTime(busiest);
  }
  state.SetLabel("goal: 4 ms");
  Window::Close();
}
BENCHMARK(BusiestFrame)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

void TenMatches(benchmark::State& state) {
  SeenMatches matches;
  const auto once = [&] {
    matches.Open();
    matches.Frames(3000);
    matches.Close();
    return static_cast<double>(bytesHeld);
  };
  for (auto _ : state) {
    const double first = once();
    double last = 0;
    for (int i = 1; i < 10; ++i) last = once();
    state.counters["bytes kept"] = last - first;
  }
  state.SetLabel("goal: none kept");
}
BENCHMARK(TenMatches)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
