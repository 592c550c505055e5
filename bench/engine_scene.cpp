// What the engine's objects, events and tweens cost. The label names the goal.
#include <benchmark/benchmark.h>

#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"
#include "engine/time/engine.h"
#include "engine/tween/motions.h"

namespace engine {

// Times a frame of mostly idle objects, a thousand tweens, an event with its handlers, and the
// copying of a screen. Idler does nothing in its step and its handler except keep the compiler
// from removing them, so the figures show what it costs the engine to reach a component. Each
// benchmark makes its engine first and builds its objects before the loop.
class Idler : public Component {
 public:
  void Update() override { benchmark::DoNotOptimize(this); }
  void OnRaised(int) { benchmark::DoNotOptimize(this); }

 private:
  friend FIELDS_OF(Idler, Component)
};
REGISTER_TYPE(Idler)

namespace {

// 2,000 objects in groups of ten, every fourth with a component that gets a step.
void IdleFrame(benchmark::State& state) {
  Engine engine;
  for (int group = 0; group < 200; ++group) {
    SceneObject& parent = SceneObject::New("group");
    // Counts from 1 because the parent is the tenth of its group.
    for (int i = 1; i < 10; ++i) SceneObject::New("object", &parent);
  }
  int index = 0;
  // One index runs through parents and children alike: the first group gives an Idler to its
  // parent (0) and to the objects 4 and 8, the second to 12 and 16. That makes 500 in all.
  for (SceneObject* group : TopmostObjects()) {
    if (index++ % 4 == 0) group->Add<Idler>();
    for (SceneObject* object : group->Children())
      if (index++ % 4 == 0) object->Add<Idler>();
  }
  for (auto _ : state) engine.Step(0.016f);
  state.SetLabel("goal: 0.1 ms");
}

void RunningTweens(benchmark::State& state) {
  Engine engine;
  // The tweens have to go on without end. Of length 1, they would be over after 63 steps of 0.016,
  // and later iterations would time an empty engine.
  for (int i = 0; i < 1000; ++i)
    MoveTo(SceneObject::New("object"), One, 1).SetLoops(-1, Loop::Yoyo);
  for (auto _ : state) engine.Step(0.016f);
  state.SetLabel("goal: 0.1 ms");
}

void EventWithTenHandlers(benchmark::State& state) {
  Engine engine;
  Event<int> event;
  for (int i = 0; i < 10; ++i)
    event.Add(&SceneObject::New("object").Add<Idler>(), &Idler::OnRaised);
  for (auto _ : state) event.Raise(1);
  state.SetLabel("goal: 200 ns");
}

// A screen of 300 rectangles comes and goes.
void ScreenFromATemplate(benchmark::State& state) {
  Engine engine;
  UiObject& screen = UiObject::New("screen");
  // Thirty rows, each with nine cells, are 300 without the screen itself.
  for (int row = 0; row < 30; ++row) {
    UiObject& parent = UiObject::New("row", &screen);
    parent.Stretch();
    for (int i = 1; i < 10; ++i) UiObject::New("cell", &parent).Add<Idler>();
  }
  for (auto _ : state) {
    // A copy goes in the iteration that made it, so they don't pile up. The original stays, and
    // the timed step therefore includes its 270 Idlers.
    Instantiate(screen).Destroy();
    engine.Step(0.016f);
  }
  state.SetLabel("goal, with its drawing: 3 ms");
}

BENCHMARK(IdleFrame)->Unit(benchmark::kMillisecond);
BENCHMARK(RunningTweens)->Unit(benchmark::kMillisecond);
BENCHMARK(EventWithTenHandlers);
BENCHMARK(ScreenFromATemplate)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
