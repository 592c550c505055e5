// What the user interface costs, frame by frame. The label names the goal.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "engine/draw/image.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/input.h"
#include "engine/ui/recycling_list.h"
#include "engine/ui/row_group.h"

namespace engine {

// Times layout, drawing, the search under the pointer, and a scrolling list. Screenful builds the
// screen that all but the last share: rows in a vertical group, with horizontal groups nested in
// them, and a list of the labels so that their texts can be changed. Some benchmarks call
// RebuildNow, Draw or HitTest directly, others take whole steps of the engine. Rows feeds the
// list: it tells the number of cells and one height for all, and has the list take each cell by
// the same template.
class Rows : public Component, public IRecyclingListSource {
 public:
  int Count = 0;
  Ref<ListCell> Row;
  int GetNumberOfCells(RecyclingList&) override { return Count; }
  float GetCellViewSize(RecyclingList&, int) override { return 100; }
  ListCell& GetCellView(RecyclingList& list, int, int) override { return list.TakeCell(*Row); }

 private:
  friend FIELDS_OF(Rows, Component)
};
REGISTER_TYPE(Rows)

namespace {

// 300 rectangles, nearly all in groups, 60 of them labels.
struct Screenful {
  Screenful() : Root(UiObject::New("screen")) {
    Root.Add<Canvas>();
    Root.Add<VerticalGroup>().SetsHeight = true;
    // A row is ten rectangles: itself, the gap, and two halves, each with an icon, a frame and a
    // label.
    for (int row = 0; row < 30; ++row) {
      UiObject& line = UiObject::New("row", &Root);
      Group(line);
      for (int side = 0; side < 2; ++side) {
        UiObject& half = UiObject::New("half", &line);
        Group(half);
        UiObject::New("icon", &half).SetSizeDelta({40, 40});
        UiObject& frame = UiObject::New("frame", &half);
        Group(frame);
        Labels.push_back(&UiObject::New("label", &frame).Add<Label>());
        Labels.back()->SetText("Zezizur 1,234");
      }
      UiObject::New("gap", &line);
    }
  }
  static void Group(UiObject& object) {
    auto& group = object.Add<HorizontalGroup>();
    group.SetsWidth = group.SetsHeight = true;
    group.Spacing = 10;
  }

  // Must stay above Root, since members are made in this order and Root is created in the running
  // engine.
  Engine Running;
  UiObject& Root;
  std::vector<Label*> Labels;
};

void FullRebuild(benchmark::State& state) {
  Screenful screen;
  for (auto _ : state) RebuildNow(screen.Root);
  state.SetLabel("goal: 1 ms");
}

// The same after all texts have changed: they have to be measured again.
void FullRebuildOfNewTexts(benchmark::State& state) {
  Screenful screen;
  int number = 1000;
  for (auto _ : state) {
    // A label's number grows by 60 with each iteration, so it never gets the text it already has.
    // After 9,000 texts, which is 150 iterations, the same ones come again.
    for (Label* label : screen.Labels) label->SetText("Zezizur " + std::to_string(++number % 9000));
    RebuildNow(screen.Root);
  }
  state.SetLabel("goal: 1 ms");
}

// With the mouse resting on it.
void FrameAtRest(benchmark::State& state) {
  Screenful screen;
  Input::MoveMouse({5, 5});
  // The first layout and the pointer's arrival belong to these frames, and must be over before the
  // allocations are counted.
  for (int i = 0; i < 3; ++i) screen.Running.Step(0.016f);
  const size_t before = allocations;
  for (auto _ : state) screen.Running.Step(0.016f);
  // The sum over all iterations, so a single allocation anywhere shows.
  state.counters["allocated"] = static_cast<double>(allocations - before);
  state.SetLabel("goal: no layout at all, nothing allocated");
}

void DrawingAsData(benchmark::State& state) {
  Screenful screen;
  Camera& camera = SceneObject::New("camera").Add<Camera>();
  Canvas& canvas = *screen.Root.Find<Canvas>();
  canvas.SetCamera(&camera);
  // Lays the screen out once. The loop takes no further steps, so it times only the writing of the
  // commands.
  screen.Running.Step(0.016f);
  DrawList list;
  for (auto _ : state) {
    list.Commands.clear();
    canvas.Draw(camera, list);
  }
  state.SetLabel("goal: 0.5 ms for all of a frame's drawing");
}

void WhatIsUnderThePointer(benchmark::State& state) {
  Screenful screen;
  for (auto _ : state) benchmark::DoNotOptimize(HitTest({5, 5}));
}

// How long a frame takes in which a list moves by half a row.
void ScrollingList(benchmark::State& state) {
  Engine engine;
  UiObject& canvas = UiObject::New("canvas");
  canvas.Add<Canvas>();
  UiObject& window = UiObject::New("window", &canvas);
  window.Stretch();
  UiObject& row = UiObject::New("row", &canvas);
  for (int i = 0; i < 5; ++i) UiObject::New("part", &row).Add<Image>();
  // The row is only the template for the cells, and isn't to be seen itself.
  row.SetActive(false);
  auto& rows = SceneObject::New("rows").Add<Rows>();
  // The count and the template must be set before Reload, which works from this source.
  rows.Count = static_cast<int>(state.range(0));
  rows.Row = row.Add<ListCell>();
  window.Add<ScrollView>().Content = UiObject::New("content", &window);
  auto& list = window.Add<RecyclingList>();
  list.SetSource(&rows);
  list.Reload();
  float place = 0;
  for (auto _ : state) {
    // Half of a row's 100 with each frame, then back to the top. Thirty rows without gaps are
    // 3,000 long, so the place runs from 0 to 1,000 and the jump back comes every 21 frames; with
    // a thousand rows it is rare.
    place = place < list.Length() - 2000 ? place + 50 : 0;
    list.SetScrollPosition(place);
    engine.Step(0.016f);
  }
  state.SetLabel("goal: a thousand like thirty");
}

BENCHMARK(FullRebuild)->Unit(benchmark::kMillisecond);
BENCHMARK(FullRebuildOfNewTexts)->Unit(benchmark::kMillisecond);
BENCHMARK(FrameAtRest)->Unit(benchmark::kMillisecond);
BENCHMARK(DrawingAsData)->Unit(benchmark::kMillisecond);
BENCHMARK(WhatIsUnderThePointer)->Unit(benchmark::kMillisecond);
// The argument is the number of rows. The two figures should be close, as the cost is meant to
// depend on what is visible and not on the length.
BENCHMARK(ScrollingList)->Arg(30)->Arg(1000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
