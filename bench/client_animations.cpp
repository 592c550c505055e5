// Authored animations.
#include <benchmark/benchmark.h>

#include "client/presentation/vuziriz/vuziriz_sequence.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas_group.h"

namespace client {
namespace {

// Moves, sizes and fades of ten objects.
void Play30Steps(benchmark::State& state) {
  Engine engine;
  SceneObject& page = UiObject::New("page");
  auto& sequence = page.Add<VuzirizSequence>();
  for (int i = 0; i < 10; ++i) {
    SceneObject& object = UiObject::New("object", &page);
    object.Add<CanvasGroup>();
    // Three steps for each of ten objects make the 30 definitions of one play.
    for (const TweenType kind : {TweenType::MoveTo, TweenType::Scale, TweenType::Fade}) {
      const auto step = std::make_shared<VuzirizDefinition>(kind);
      step->PropertiesAs<TargetableVuzirizProperties>().Target = object;
      step->Properties().Duration = 0.3f;
      sequence.Definitions.push_back(step);
    }
  }
  for (auto _ : state) {
    sequence.Play();
    // Only Play() is timed. Clearing and the frame after it are left out, and since that frame
    // lasts 0.01 s against the 0.3 s of a step, the figure is that of starting the animations, not
    // of running them to their end.
    state.PauseTiming();
    sequence.Clear();  // the next play finds and measures everything anew
    engine.Step(0.01f);
    state.ResumeTiming();
  }
  state.SetLabel("goal: 50 us");
}
BENCHMARK(Play30Steps)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
