// Live figures in the menus, without the graphics card's part of it. The labels name the goals.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cstdlib>
#include <new>

#include "client/presentation/previews/render_3d_as_2d.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/device/window.h"
#include "engine/draw/painter.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"

// Counts what is allocated.
static size_t allocations = 0;
[[gnu::noinline]] void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace client {
namespace {

// What OpenGL does between these two isn't ours.
double drawBegan = 0, drawEnded = 0;
const FrameHook beforeDrawing(Phase::Canvases, [] { drawBegan = SecondsOfWork(); });
const FrameHook afterDrawing(Phase::FrameEnd, [] { drawEnded = SecondsOfWork(); });

// A small window: the software renderer's part takes its time, and isn't what is measured.
struct Stage {
  Stage() {
    Window::Open({.Size = {108, 192}, .IsHidden = true});
    Running.emplace();
    LoadTheme();
    auto& camera = SceneObject::New("Camera").Add<engine::Camera>();
    camera.Settings.IsOrthographic = true;
    Canvas = &UiObject::New("Canvas");
    Canvas->Add<engine::Canvas>().SetCamera(&camera);
  }
  ~Stage() {
    Running.reset();
    Window::Close();
  }

  SceneObject& Open() {
    UiObject& image = UiObject::New("Preview", Canvas);
    image.Add<Render3DAs2D>().SetCatwalkPrefab("Sample");
    return image;
  }

  std::optional<Engine> Running;
  UiObject* Canvas;
};

void AtRest(benchmark::State& state) {
  Stage stage;
  stage.Open();
  for (int i = 0; i < 3; ++i) Engine::Step(0.016f);
  const size_t before = allocations;
  for (auto _ : state) {
    const double start = SecondsOfWork();
    Engine::Step(0.016f);
    const double others = SecondsOfWork() - drawEnded + drawBegan - start;
    state.SetIterationTime(others + DrawFigures::Last.Seconds);
  }
  state.counters["allocated"] = static_cast<double>(allocations - before);
  state.counters["calls"] = DrawFigures::Last.Calls;
  state.counters["triangles"] = DrawFigures::Last.Triangles;
  state.SetLabel("goal: 0.5 ms, nothing allocated");
}

// A hundred previews, one after the other: what they leave behind once the caches are filled.
void OpenAndClose(benchmark::State& state) {
  Stage stage;
  const auto once = [&] {
    SceneObject& preview = stage.Open();
    Engine::Step(0.016f);
    preview.Destroy();
    for (int i = 0; i < 3; ++i) Engine::Step(0.016f);
    return static_cast<double>(mallinfo2().uordblks);
  };
  for (auto _ : state) {
    for (int i = 0; i < 10; ++i) once();
    const double first = once();
    double last = 0;
    for (int i = 0; i < 100; ++i) last = once();
    state.counters["bytes kept"] = last - first;
  }
  state.SetLabel("goal: none kept");
}

BENCHMARK(AtRest)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(100);
BENCHMARK(OpenAndClose)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace client

int main(int count, char** arguments) {
  engine::Resources::SetFolder(BUILT_ASSETS);
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
