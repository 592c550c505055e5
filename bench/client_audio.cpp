// Figures of the sound service: playing one sound, and reading all of them.
#include <benchmark/benchmark.h>

#include "client/core/audio/sfx_service.h"
#include "engine/data/resources.h"
#include "engine/time/engine.h"

namespace client {
namespace {

// Times one interface sound played through a SfxService, and the loading of the whole sound asset.
// Both benchmarks get the asset from here, and the folder is set on each call, so neither depends
// on the other having run.
Asset<SfxData> Sounds() {
  Resources::SetFolder(BUILT_ASSETS);
  return Resources::Load<SfxData>("sounds");
}

void PlayOne(benchmark::State& state) {
  Engine engine;
  BubbleSet bubbles;
  SfxServiceConfig config;
  config.SfxData = Sounds();
  SfxService sounds(config, bubbles);
  sounds.Activate();
  Engine::Step(1);
  int count = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(
        sounds.Play(sounds.SfxData().Common.UIClick, {.Debounce = false, .RandomPitch = true}));
    // After every eighth sound 2 s pass, untimed, so that sounds don't pile up.
    if (++count % 8 > 0) continue;
    state.PauseTiming();
    Engine::Step(2);
    state.ResumeTiming();
  }
  state.SetLabel("goal: 20 us");
}
BENCHMARK(PlayOne)->Unit(benchmark::kMicrosecond);

void ReadAll(benchmark::State& state) {
  Engine engine;
  for (auto _ : state) {
    benchmark::DoNotOptimize(Sounds());
    // The temporary asset is gone by now, so the next pass has to read it again.
    Resources::DropUnused();
  }
}
BENCHMARK(ReadAll)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
