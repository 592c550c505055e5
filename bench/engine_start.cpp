// How long a program takes from its start to its first picture, with a font and a small screen.
#include <benchmark/benchmark.h>

#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/text/label.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

void FirstPicture(benchmark::State& state) {
  for (auto _ : state) {
    Window::Open({.Size = {1080, 1920}, .IsHidden = true});
    {
      Engine engine;
      auto& camera = SceneObject::New("camera").Add<Camera>();
      camera.Object().SetPosition({0, 0, -10});
      UiObject& canvas = UiObject::New("canvas");
      canvas.Add<Canvas>().SetCamera(&camera);
      for (int i = 0; i < 10; ++i) {
        UiObject& line = UiObject::New("line", &canvas);
        line.SetSizeDelta({1000, 100});
        line.SetAnchoredPosition({0, static_cast<float>(i) * 100 - 450});
        line.Add<Label>().SetText("The quick brown fox jumps over the lazy dog");
      }
      Engine::Step(0);
      benchmark::DoNotOptimize(Window::Picture());
    }
    Window::Close();
  }
  state.SetLabel("goal: 0.5 s; without a graphics card most of it is the driver's start");
}
// Once: whatever is still there from a first time would flatter it.
BENCHMARK(FirstPicture)->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
