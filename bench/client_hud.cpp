// The display of a match: what it costs while a match is played, and what it leaves behind. The labels
// name the goals.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "client/hud/player_ui.h"
#include "client/match/played_match_test.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/test_host.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

// One Match is made in main and shared by all benchmarks here, each of which pairs Begin() with
// End(). Begin() instantiates the display, starts a match and runs frames until the display has an
// active player. End() shuts the match down before it destroys the display, then steps the engine.
// The pairs can't overlap, as there is one display reference and the runner is a global default.
// Some benchmarks time frames within a match, others the beginning itself or the memory held after
// many rounds.
struct Match : PlayedMatch {
  Match() {
    services.Add<IDynamicGameData, TestGameData>();
    services.Add<IGameHostService, TestHost>();
  }

  // Until it has players, with the display from its template.
  void Begin() {
    PlayerUI& hud = Instantiate(Resources::Load<PlayerUI>("ui/hud/hud"));
    display = hud.Object();
    Frames(1);
    Start();
    while (!hud.ActivePlayer()) Frames(1);
  }
  void End() {
    lockstep::MatchRunner::ShutdownAll(true);
    display->DestroyNow();
    // The record of played sounds would otherwise grow from match to match and show up in
    // bytesHeld.
    sounds.Played = {};
    for (int i = 0; i < 3; ++i) Engine::Step(1);
  }

  Ref<SceneObject> display;
};

// Both with the ticks of the match left out: time stands still for it.
void Turn(benchmark::State& state, Match& match) {
  match.Begin();
  match.Frames(120);
  lockstep::MatchRunner::Default()->IsUpdatedFromOutside = true;
  // Read after 120 frames, so what the display sets up at first doesn't count. The figure below is
  // the growth over the whole loop, not for each frame.
  const auto before = static_cast<double>(bytesHeld);
  for (auto _ : state) Engine::Step(1 / 60.0f);
  state.counters["bytes kept"] = static_cast<double>(bytesHeld) - before;
  state.SetLabel("goal: 0.4 ms, none kept");
  match.End();
}

void FortyScores(benchmark::State& state, Match& match) {
  match.Begin();
  match.Frames(120);
  lockstep::MatchRunner::Default()->IsUpdatedFromOutside = true;
  auto& events = lockstep::SimulationEvents::Default();
  for (auto _ : state) {
    // Forty events within one frame, told apart by their source, 1 to 40.
    for (int source = 1; source <= 40; ++source) {
      simulation::EventScore score{{}, 30, BubbleType::Normal, 1, {}, true, source};
      score.Game = RunningMatch();
      events.Raise(score);
    }
    Engine::Step(1 / 60.0f);
    // Raising the scores and the one frame after it are timed. Completing the move and letting 120
    // steps of 1/30 s pass, 4 s in all, clears the display for the next pass.
    state.PauseTiming();
    simulation::EventMoveCompleted over{{}, lockstep::PlayerHandle::OfSeat(0), {}};
    over.Game = RunningMatch();
    events.Raise(over);
    for (int i = 0; i < 120; ++i) Engine::Step(1 / 30.0f);
    state.ResumeTiming();
  }
  state.SetLabel("goal: 2 ms");
  match.End();
}

void FromTemplateToPlayers(benchmark::State& state, Match& match) {
  for (auto _ : state) {
    match.Begin();
    state.PauseTiming();
    match.End();
    state.ResumeTiming();
  }
  state.SetLabel("goal: 20 ms, with the match's own start");
}

void MadeAHundredTimes(benchmark::State& state, Match& match) {
  const auto once = [&] {
    match.Begin();
    match.End();
    return static_cast<double>(bytesHeld);
  };
  for (auto _ : state) {
    double first = 0;
    // Only the value of the tenth round stays in first. The 99 rounds after it should then add
    // nothing.
    for (int i = 0; i < 10; ++i) first = once();  // the match's own stores fill up
    double last = 0;
    for (int i = 1; i < 100; ++i) last = once();
    state.counters["bytes kept"] = last - first;
  }
  state.SetLabel("goal: none kept");
}

}  // namespace
}  // namespace client

int main(int count, char** arguments) {
  using namespace client;
  // Outlives the run below, and is passed by std::ref, so that the benchmarks share it instead of
  // copying it.
  Match match;
  benchmark::RegisterBenchmark("Turn", Turn, std::ref(match))->Unit(benchmark::kMicrosecond);
  benchmark::RegisterBenchmark("FortyScores", FortyScores, std::ref(match))
      ->Unit(benchmark::kMicrosecond);
  benchmark::RegisterBenchmark("FromTemplateToPlayers", FromTemplateToPlayers, std::ref(match))
      ->Unit(benchmark::kMillisecond);
  benchmark::RegisterBenchmark("MadeAHundredTimes", MadeAHundredTimes, std::ref(match))
      ->Unit(benchmark::kMillisecond)
      ->Iterations(1);
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
