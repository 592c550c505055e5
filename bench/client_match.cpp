// What a match costs to be shown. The labels name the goals.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "client/hud/launcher/two_step_confirmation_service.h"
#include "client/match/game_start_data.h"
#include "client/match/played_match.h"
#include "client/match/views/entity_visual_updater.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/i_game_host_service.h"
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

struct Host : IGameHostService {
  std::shared_ptr<client::GameStartData> Start = std::make_shared<client::GameStartData>();
  engine::Event<std::string> Ended;

  void Activate() override {}
  std::shared_ptr<client::GameStartData> GameStartData() const override { return Start; }
  engine::Event<std::string>& GameEnded() override { return Ended; }
  void PrepareToInitializeGame(std::shared_ptr<client::GameStartData>) override {}
  void QuitToMenu(std::string) override {}
  void InitializeGame() override {}
  std::shared_ptr<client::GameStartData> GetTutorialGameStartData() override { return {}; }
  std::shared_ptr<client::GameStartData> GetLocalDevGameStartData() override { return {}; }
};

// Whole matches with all that is seen of them; the person presses everything. Each iteration is a
// match, its time that of the busiest frame, without the graphics card's part.
void BusiestFrame(benchmark::State& state) {
  Window::Open({.Size = {108, 192}, .IsHidden = true});
  for (auto _ : state) {
    PlayedMatch match;
    auto& host = match.services.Add<IGameHostService, Host>();
    match.services.Add<IDynamicGameData, TestGameData>();
    match.services.Add<IScreenManager, NotedScreens>();
    match.services.Add<ITwoStepConfirmationService, TwoStepConfirmationService>(
        match.catalogue.BubbleSet());
    Instantiate(Resources::Load<SceneObject>("scenes/Game"));
    match.Start(BoosterType::Exploder, "multiplier");
    host.Start->Config = match.setup.Config;
    int32_t tick = 0;
    SubscribeToMatch<lockstep::CallbackPollInput>(match.cameras, [&](const auto& poll) {
      if (poll.Player == 0) poll.SetInput(simulation::RestlessInput(7, 0, ++tick), true);
    });
    double busiest = 0, all = 0;
    int frames = 0;
    do {
      const double before = SecondsOfWork();
      match.Frames(1);
      const double work = SecondsOfWork() - before - DrawFigures::Last.SecondsOnCard;
      if (++frames < 120) continue;  // it is being set up, behind a cover
      busiest = std::max(busiest, work);
      all += work;
    } while (match.F().Global().GameState != simulation::GameState::Ended && frames < 3000);
    state.SetIterationTime(busiest);
    state.counters["frames"] = frames;
    state.counters["average ms"] = all * 1000 / frames;
  }
  state.SetLabel("goal: 4 ms");
  Window::Close();
}
BENCHMARK(BusiestFrame)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
