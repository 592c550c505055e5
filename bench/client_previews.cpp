// Live figures in the menus, without the graphics card's part of it. The labels name the goals.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "client/core/services/test_services.h"
#include "client/presentation/camera_rig.h"
#include "client/presentation/indicator_service.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/device/window.h"
#include "engine/draw/painter.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"

namespace client {

// Measures a preview inside the menu: a frame in which it rests, and the memory that many previews
// leave behind. Menu brings up the window, engine, services and menu parts that both benchmarks
// need. For the frame, time is kept by hand: two hooks write the start and end of drawing into
// globals during Engine::Step, and that span is replaced by the seconds that DrawFigures reports.
// This component is added above the preview to count layout passes. The resource folder has to be
// set before a Menu is made, which main does.
class LayoutCount : public Component, public ILayoutController {
 public:
  static inline int Passes = 0;
  // One direction is enough: counting both would count a pass twice.
  void SetLayoutHorizontal() override { ++Passes; }
  void SetLayoutVertical() override {}

 private:
  friend FIELDS_OF(LayoutCount, Component)
};
REGISTER_TYPE(LayoutCount)

namespace {

// What OpenGL does between these two isn't ours.
double drawBegan = 0, drawEnded = 0;
// Both hooks are in place before main runs. A step overwrites the two times, so they have to be
// read before the next one.
const FrameHook beforeDrawing(Phase::Canvases, [] { drawBegan = SecondsOfWork(); });
const FrameHook afterDrawing(Phase::FrameEnd, [] { drawEnded = SecondsOfWork(); });

// Small pictures: the software renderer's part takes its time, and isn't what is measured.
struct SmallWindow {
  SmallWindow() { Window::Open({.Size = {108, 192}, .IsHidden = true}); }
  ~SmallWindow() { Window::Close(); }
};

PreviewProperties Small() {
  PreviewProperties small;
  small.RenderTexture.Size = 64;
  return small;
}

struct Menu {
  Menu() {
    LoadTheme();
    Services.Add<ICameraRig, CameraRig>(*Resources::Load<CameraRigConfig>("settings/camera_rig"));
    Services.Add<IIndicatorService, IndicatorService>();
    for (const char* part : {"page", "top_bar", "bottom_bar"})
      Parts.push_back(Instantiate(Resources::Load<SceneObject>(std::string("ui/menu/") + part)));
    // The preview is looked for in the page, so "page" has to stay first in the list above.
    Preview = Parts[0]->FindInChildren<Render3DAs2D>();
  }
  ~Menu() {
    for (const auto& part : Parts) part->DestroyNow();  // while there are services
  }

  // Members are made in this order and destroyed in reverse: the services go before the engine,
  // and the window closes last.
  SmallWindow Shown;
  Engine Running;
  TestServices Services;
  std::vector<Ref<SceneObject>> Parts;
  Ref<Render3DAs2D> Preview;
};

void AtRest(benchmark::State& state) {
  Menu menu;
  const PreviewProperties small = Small();
  menu.Preview->SetCatwalkPrefab("Sample", &small);
  // Relies on the preview having three levels above it in the page's template.
  menu.Preview->Object().Parent()->Parent()->Parent()->Add<LayoutCount>();
  for (int i = 0; i < 5; ++i) Engine::Step(0.016f);
  const size_t before = allocations;
  // The count is static and already holds the passes of the five frames before.
  LayoutCount::Passes = 0;
  for (auto _ : state) {
    const double start = SecondsOfWork();
    Engine::Step(0.016f);
    // What the step took without drawing. If it starts at 0 ms, draws from 2 to 9 and ends at 10,
    // this is 10 - 9 + 2 - 0 = 3 ms.
    const double others = SecondsOfWork() - drawEnded + drawBegan - start;
    state.SetIterationTime(others + DrawFigures::Last.Seconds);
  }
  state.counters["allocated"] = static_cast<double>(allocations - before);
  state.counters["layouts"] = LayoutCount::Passes;
  state.counters["calls"] = DrawFigures::Last.Calls;
  state.SetLabel("goal: 0.5 ms, no layout, nothing allocated");
}

// A hundred previews, one after the other: what they leave behind, apart from what drawing remembers
// for some frames.
void OpenAndClose(benchmark::State& state) {
  Menu menu;
  const PreviewProperties small = Small();
  const auto once = [&] {
    SceneObject& preview = UiObject::New("Preview", menu.Parts[0]);
    preview.Add<Render3DAs2D>().SetCatwalkPrefab("Sample", &small);
    Engine::Step(0.016f);
    preview.Destroy();
    // Destroy() is followed by three frames, so that what is let go later is gone before the bytes
    // are read.
    for (int i = 0; i < 3; ++i) Engine::Step(0.016f);
    return static_cast<double>(bytesHeld);
  };
  for (auto _ : state) {
    // Forty rounds fill what is kept on purpose; the hundred after first are the ones compared.
    for (int i = 0; i < 40; ++i) once();
    const double first = once();
    double last = 0;
    for (int i = 0; i < 100; ++i) last = once();
    state.counters["bytes kept"] = last - first;
  }
  state.SetLabel("goal: none kept");
}

// Manual time takes the figure from SetIterationTime, which each pass has to call.
BENCHMARK(AtRest)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(100);
BENCHMARK(OpenAndClose)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace client

int main(int count, char** arguments) {
  engine::Resources::SetFolder(BUILT_ASSETS);
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
