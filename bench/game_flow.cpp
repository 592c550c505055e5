// The way through the app, as a player waits for it: a frame takes as long as it works, but at least a
// sixtieth of a second. Labels name the goals.
#include <benchmark/benchmark.h>

#include <chrono>

#include "apps/game/start_game.h"
#include "base/class_name.h"
#include "base/test_folder.h"
#include "client/core/events/event_bus.h"
#include "client/core/storage/local_storage.h"
#include "client/flow/bars/bottom_bar_display.h"
#include "client/flow/bars/top_bar.h"
#include "client/flow/menu/legacy_menu_view.h"
#include "client/startup/main.h"
#include "engine/data/preferences.h"
#include "engine/data/resources.h"
#include "engine/device/program.h"
#include "engine/device/script.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/canvas.h"
#include "lockstep/session/match_runner.h"
#include "simulation/schema/commands.h"

namespace game {
namespace {

using namespace engine;
using benchmark::State;

// Times the start up to the menu, the way back from a match, the making of the menu's views, and
// single frames of the menu. Play runs the body of a benchmark as a task inside a hidden game with
// a profile of its own. The body gives way with NextFrame, and timed frames call UpdateCanvases as
// well, so that the layout is part of the figure. Most benchmarks report seconds taken from the
// steady clock here and need UseManualTime; ViewsOfTheMenu uses the library's own timing.
double Now() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// What a player waits until there is such an object.
Task<double> SecondsUntil(std::string name) {
  double seconds = 0;
  // Gives 0 if the object is already there, and waits without end if it never comes.
  while (!FindObject(name)) {
    const double start = Now();
    co_await NextFrame();
    UpdateCanvases();
    // A frame with 4 ms of work counts as 16.7 ms, one with 30 ms as 30.
    seconds += std::max(Now() - start, 1 / 60.0);
  }
  co_return seconds;
}

// A device that has never seen the game, of somebody who needs no tutorial.
void Play(const std::function<Task<>()>& play) {
  const base::TestFolder profile;
  Preferences::SetProfileFolder(profile.Path());
  // The captures of a lambda that is a coroutine live in the lambda, not in the task. So `play`,
  // and the state it refers to, must outlast the task, as must the profile's folder.
  RunHidden({}, {540, 960}, [&] {
    Resources::SetFolder(BUILT_ASSETS);
    // Has to follow the choice of the profile's folder and precede the start of the game, which
    // then finds it set.
    client::LocalStorage::SetSkipTutorial(true);
    StartGame();
    return play();
  });
}

void FromTheStartToTheMenu(State& state) {
  for (auto _ : state)
    Play([&]() -> Task<> { state.SetIterationTime(co_await SecondsUntil("Play")); });
  state.SetLabel("goal: 0.6 s");
}
BENCHMARK(FromTheStartToTheMenu)->UseManualTime()->Unit(benchmark::kMillisecond);

Task<> PlayMatch() {
  co_await PlayScript("until Play/Button\nwait 1.5\ntap Play/Button\nwait 12");
  // Giving up ends the match soon, without a need to play it through.
  lockstep::MatchRunner::Default()->Simulation()->SendCommand(simulation::ConcedeCommand());
  co_await PlayScript("until Fit/Continue\nwait 2.5\ntap Fit/Continue");
}

void FromAMatchToTheMenu(State& state) {
  for (auto _ : state)
    Play([&]() -> Task<> {
      co_await PlayMatch();
      bool isCovered = false;
      // The waiting counts only from this event on, so the transition before it isn't part of the
      // figure. The handler must be added before the next frame: if the event were missed, the
      // loop below would never end.
      client::EventBus::FinalizeTransition.Add(FindInScenes<client::Main>(),
                                               [&] { isCovered = true; });
      while (!isCovered) co_await NextFrame();
      state.SetIterationTime(co_await SecondsUntil("Play"));
    });
  state.SetLabel("goal: 0.1 s");
}
// Each iteration starts a new game and waits through a match, so there are only a few.
BENCHMARK(FromAMatchToTheMenu)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

void ViewsOfTheMenu(State& state) {
  Play([&]() -> Task<> {
    co_await PlayScript("until Play/Button\nwait 1.5");
    // Loaded before the loop and held through it, so that an iteration makes copies but loads none
    // of these four again.
    const std::tuple views = {Resources::Load<client::LegacyMenuView>("ui/menu/page"),
                              Resources::Load<client::LegacyStoreView>("ui/menu/store"),
                              Resources::Load<client::TopBar>("ui/menu/top_bar"),
                              Resources::Load<client::BottomBarDisplay>("ui/menu/bottom_bar")};
    for (auto _ : state) {
      const auto made = std::apply(
          [](const auto&... view) { return std::vector{&Instantiate(*view).Object()...}; }, views);
      co_await NextFrame();
      UpdateCanvases();
      state.PauseTiming();
      // The copies go at once and untimed; otherwise each iteration would also carry the views of
      // those before.
      for (SceneObject* view : made) view->DestroyNow();
      state.ResumeTiming();
    }
  });
  state.SetLabel("goal: 10 ms");
}
BENCHMARK(ViewsOfTheMenu)->Unit(benchmark::kMillisecond);

// While the carousel snaps and the figure spins.
void AFrameOfTheMenu(State& state) {
  Play([&]() -> Task<> {
    co_await PlayScript("until Play/Button\nwait 3");
    int frames = 0;
    for (auto _ : state) {
      // A swipe in every 60th iteration, ten in all, keeps the menu moving. Its own frames aren't
      // counted, since the clock is read only after it.
      if (frames++ % 60 == 0) co_await PlayScript("press 0.7 0.35\nmove 0.3 0.35 0.05\nrelease");
      const double start = Now();
      co_await NextFrame();
      UpdateCanvases();
      // The bare time of the work, without the least sixtieth of a second that SecondsUntil
      // counts.
      state.SetIterationTime(Now() - start);
    }
  });
  state.SetLabel("goal: 1 ms");
}
BENCHMARK(AFrameOfTheMenu)->UseManualTime()->Iterations(600)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game

BENCHMARK_MAIN();
