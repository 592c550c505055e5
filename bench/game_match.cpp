// Matches in the whole game, by somebody who has only a finger: what their frames cost, and what they leave
// behind. Labels name the goals.
#include <benchmark/benchmark.h>

#include "apps/game/hidden_game_test.h"
#include "apps/game/scripted_player_test.h"
#include "bench/allocations.h"
#include "engine/device/window.h"
#include "engine/draw/painter.h"

namespace game {
namespace {

using namespace engine;
using benchmark::State;

double began = 0, beforeDrawing = 0;
const FrameHook input(Phase::Input, [] { began = SecondsOfWork(); });
const FrameHook canvases(Phase::Canvases, [] { beforeDrawing = SecondsOfWork(); });

class Person {
 public:
  Person() {
    game.SkipTutorial();
    game.Open();
    player.WaitFor("Play");
    // Each match costs a token.
    game.Ask("GET", "debug/set-coins?coins=100000");
    for (int i = 0; i < 20; ++i) game.Ask("GET", "user/purchase-booster?type=Exploder");
    game.Close();
    game.Open();
  }

  void Begin() {
    TapAfterAll("Play");
    player.WaitFor("OwnPod");
  }
  // To the result, in as many turns as it takes.
  void Shoot() {
    while (!player.Find("Continue")) {
      player.Shoot();
      player.Wait(1);
      player.TapIfThere("Ok");
      player.Wait(0.5f);
    }
  }
  // Through all that opens by itself, such as results and rewards.
  void TapAfterAll(const char* what) {
    for (int tries = 0; !player.TapIfThere(what); ++tries) {
      if (tries == 200) throw base::Error(std::string("no way to ") + what + player.Screen());
      for (const char* on : {"Continue", "MainButton", "Collect", "CloseButton"})
        if (player.TapIfThere(on)) break;
      player.Wait(0.5f);
    }
    player.Wait(1.5f);
  }
  void LookIntoAllMenus() {
    const std::pair<const char*, const char*> ways[] = {{"Settings/Button", "CloseButton"},
                                                        {"Content/Avatar", "CloseButton"},
                                                        {"Roads/Road", "Back"},
                                                        {"Roads/Board", "Back"},
                                                        {"Container/Store", "TrophyRoadMain"}};
    for (const auto& [there, back] : ways) {
      TapAfterAll(there);
      TapAfterAll(back);
    }
  }

  void Wait(float seconds) { player.Wait(seconds); }

  std::function<void()> AfterFrame = [] {};

 private:
  const TestFolder folder;
  HiddenGame game{folder, {}};
  ScriptedPlayer player{[this] {
    game.Step();
    AfterFrame();
  }};
};

// Our own work, without the graphics card's. Few of the frames are drawn: without a card that takes long.
void Frames(State& state) {
  constexpr int DrawnOf = 60;
  Window::Open({.Size = {108, 192}, .IsHidden = true});
  Window::SetWatched(false);
  for (auto _ : state) {
    Person person;
    person.Begin();
    Window::SetWatched(true);
    person.Wait(0.1f);  // the card gets its pictures behind the cover, before anybody plays
    int frames = 0, drawn = 0;
    double work = 0, drawing = 0, busiest = 0;
    size_t most = 0;
    person.AfterFrame = [&] {
      double now = beforeDrawing - began;
      work += now;
      if (Window::IsWatched()) {
        now += DrawFigures::Last.Seconds;
        drawing += DrawFigures::Last.Seconds;
        ++drawn;
      }
      busiest = std::max(busiest, now);
      most = std::max(most, bytesHeld);
      Window::SetWatched(++frames % DrawnOf == 0);
    };
    person.Shoot();
    state.SetIterationTime(work / frames + drawing / drawn);
    state.counters["busiest ms"] = busiest * 1000;
    state.counters["MB held"] = static_cast<double>(most) / 1e6;
  }
  state.SetLabel("goal: 1.5 ms, 4 ms, 150 MB");
  Window::Close();
}
BENCHMARK(Frames)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

void TwentyMatches(State& state) {
  for (auto _ : state) {
    Person person;
    double second = 0;
    for (int round = 1; round <= 20; ++round) {
      person.Begin();
      person.Shoot();
      person.LookIntoAllMenus();
      if (round == 2) second = static_cast<double>(bytesHeld);
    }
    state.counters["bytes more"] = static_cast<double>(bytesHeld) - second;
  }
  state.SetLabel("goal: memory as after the second");
}
BENCHMARK(TwentyMatches)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace game

BENCHMARK_MAIN();
