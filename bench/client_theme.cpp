// The look of everything, and the screens that are made of it.
#include <benchmark/benchmark.h>

#include "client/presentation/screens/managed_screen.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/scene/instantiate.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"

namespace client {
namespace {

// Reads it and draws all boxes.
void Load(benchmark::State& state) {
  Resources::SetFolder(BUILT_ASSETS);
  for (auto _ : state) {
    Engine engine;
    LoadTheme();
  }
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

// Until it could be drawn.
void OpenSettings(benchmark::State& state) {
  Resources::SetFolder(BUILT_ASSETS);
  Engine engine;
  LoadTheme();
  UiObject& page = UiObject::New("page");
  page.Add<Canvas>();
  const auto screen = Resources::Load<ManagedScreen>("ui/screens/settings");
  for (auto _ : state) {
    ManagedScreen& settings = Instantiate(screen, &page);
    settings.Show();
    UpdateCanvases();
    state.PauseTiming();
    settings.Object().Destroy();
    Engine::Step(0);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenSettings)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace client
BENCHMARK_MAIN();
