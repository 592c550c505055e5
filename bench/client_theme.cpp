// The look of everything, at the start of the game.
#include <benchmark/benchmark.h>

#include "client/names.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/draw/sprite.h"
#include "engine/time/engine.h"

namespace client {
namespace {

// Reads it, draws all boxes, and has the icons that texts ask for.
void Load(benchmark::State& state) {
  Resources::SetFolder(BUILT_ASSETS);
  for (auto _ : state) {
    Engine engine;
    LoadTheme();
    for (const char* icon : {"timer", "coin", "trophy", "chest", "rank", "reload"})
      if (!Resources::Load<Sprite>(std::string("ui/icons/") + icon)) state.SkipWithError(icon);
    state.PauseTiming();
    Resources::DropUnused();
    state.ResumeTiming();
  }
  state.SetLabel("goal: 100 ms");
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace client
BENCHMARK_MAIN();
