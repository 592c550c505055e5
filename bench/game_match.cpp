// Matches in the whole game, by somebody who has only a finger: what their frames cost, and what they leave
// behind. Labels name the goals.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include "apps/game/hidden_game_test.h"
#include "apps/game/scripted_player_test.h"
#include "bench/allocations.h"
#include "engine/device/window.h"
#include "engine/draw/painter.h"

// In place of OpenGL's: a card that takes no time. Drawn by a processor, a match would take ten minutes, and
// the figures would be those of the drawing.
extern "C" {
void glDrawElements(GLenum, GLsizei, GLenum, const void*) {}
void glDrawElementsInstanced(GLenum, GLsizei, GLenum, const void*, GLsizei) {}
void glClear(GLbitfield) {}
void glGenerateMipmap(GLenum) {}
void glTexStorage2D(GLenum, GLsizei, GLenum, GLsizei, GLsizei) {}
void glTexImage2D(GLenum, GLint, GLint, GLsizei, GLsizei, GLint, GLenum, GLenum, const void*) {}
void glRenderbufferStorageMultisample(GLenum, GLsizei, GLenum, GLsizei, GLsizei) {}
void glBlitFramebuffer(GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLbitfield, GLenum) {
}
}

namespace game {
namespace {

using namespace engine;
using benchmark::State;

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

  std::function<void(double seconds)> AfterFrame = [](double) {};

 private:
  const base::TestFolder folder;
  HiddenGame game{folder, {}};
  ScriptedPlayer player{[this] {
    const double start = SecondsOfWork();
    game.Step();
    AfterFrame(SecondsOfWork() - start);
  }};
};

// All that a frame takes, with the server inside the game. Menus and covers are drawn too: most pictures of a
// match have been seen there.
void Frames(State& state) {
  Window::Open({.Size = {1080, 1920}, .IsHidden = true});
  for (auto _ : state) {
    Person person;
    person.Begin();
    int frames = 0;
    double work = 0, busiest = 0;
    size_t most = 0;
    person.AfterFrame = [&](double seconds) {
      ++frames;
      work += seconds;
      busiest = std::max(busiest, seconds);
      most = std::max(most, bytesHeld);
    };
    person.Shoot();
    state.SetIterationTime(work / frames);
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
