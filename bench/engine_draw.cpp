// What drawing costs us, without the graphics card's part of it. The labels name the goals.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "engine/device/window.h"
#include "engine/draw/image.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/painter.h"
#include "engine/draw/shape.h"
#include "engine/text/font.h"
#include "engine/text/glyphs.h"
#include "engine/text/label.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/mask.h"

namespace engine {
namespace {

// Measures the processor's side of drawing a menu and a board, and the cost of shaping a new text
// and of getting a glyph. Drawing receives its scene as a function that fills it for a camera,
// lets some frames pass, and then reports the seconds that DrawFigures::Last holds after each
// step, so its benchmarks need UseManualTime. The window is opened before the engine is made and
// closed after it is gone; the two text benchmarks open none.
Asset<Sprite> Picture(int size, float border) {
  auto sprite = MakeAsset<Sprite>();
  sprite->Texture = MakeTarget(size, size);
  // Four values for each pixel: a picture of 150 by 150 gets 90,000 of them.
  sprite->Texture->Pixels.assign(static_cast<size_t>(size * size) * 4, 200);
  sprite->Border = {border, border, border, border};
  return sprite;
}

Camera& NewCamera() {
  Camera& camera = SceneObject::New("camera").Add<Camera>();
  camera.Object().SetPosition({0, 0, -10});
  return camera;
}

// Thirty rows, each a box with an icon and two texts, half of them in a window that scrolls; and a
// round portrait.
void FillMenu(Camera& camera) {
  UiObject& root = UiObject::New("menu");
  root.Add<Canvas>().SetCamera(&camera);
  UiObject& window = UiObject::New("window", &root);
  window.Stretch();
  window.Add<RectMask>();
  std::vector<Asset<Sprite>> boxes, icons;
  for (int i = 0; i < 8; ++i) boxes.push_back(Picture(150, 60));
  for (int i = 0; i < 20; ++i) icons.push_back(Picture(96, 0));
  for (size_t i = 0; i < 30; ++i) {
    UiObject& row = UiObject::New("row", i % 2 ? &root : &window);
    row.SetSize({1000, 60});
    // From 900 for the first row down to 900 - 60 * 29 = -840 for the last, so the rows touch but
    // don't overlap.
    row.SetAnchoredPosition({0, 900 - 60 * static_cast<float>(i)});
    // Each Picture has a texture of its own. Row 8 comes back to the first box and row 20 to the
    // first icon, so the rows share 28 textures.
    row.Add<Image>().SetSprite(boxes[i % boxes.size()]);
    UiObject::New("icon", &row).Add<Image>().SetSprite(icons[i % icons.size()]);
    for (const char* text : {"Bubble Blast", "1,234,567"}) {
      UiObject& label = UiObject::New("label", &row);
      label.SetSize({400, 60});
      label.Add<Label>().SetText(text);
    }
  }
  UiObject& portrait = UiObject::New("portrait", &root);
  portrait.Add<Image>().SetSprite(icons[0]);
  portrait.Add<Mask>();
  UiObject::New("face", &portrait).Add<Image>().SetSprite(Picture(600, 0));
}

// A hundred bubbles of six colours.
void FillBoard(Camera&) {
  const auto ball = MakeAsset<Mesh>(Compose({std::make_shared<Sphere>()}));
  for (int i = 0; i < 100; ++i) {
    auto& bubble = SceneObject::New("bubble").Add<MeshRenderer>();
    // Ten columns from -4.5 to 4.5. The height grows by 0.1 with each bubble, not with each ten,
    // so the rows slant: the first bubble is at -5, the last at 4.9.
    bubble.Object().SetPosition(
        {static_cast<float>(i % 10) - 4.5f, static_cast<float>(i) / 10 - 5});
    bubble.Mesh = ball;
    // The mesh is shared, but each bubble has a material of its own, even where the colours are
    // equal.
    bubble.Materials = {MakeAsset<Material>("toy")};
    bubble.Materials[0]->SetColor({static_cast<float>(i % 6) / 6, 0.5f, 1, 1});
  }
}

void Drawing(benchmark::State& state, void (*fill)(Camera&)) {
  // A small window: the software renderer's part takes its time, and isn't what is measured.
  Window::Open({.Size = {108, 192}, .IsHidden = true});
  {
    const Engine engine;
    fill(NewCamera());
    // What happens only in the first frames must be over before the allocations are counted, or
    // the counter could never show nothing for a scene at rest.
    for (int i = 0; i < 3; ++i) Engine::Step(0.016f);
    const size_t before = allocations;
    for (auto _ : state) {
      Engine::Step(0.016f);
      state.SetIterationTime(DrawFigures::Last.Seconds);
    }
    // The sum over all iterations, not a figure per frame: one allocation a frame shows as 100.
    // The calls are those of the last frame alone.
    state.counters["allocated"] = static_cast<double>(allocations - before);
    state.counters["calls"] = DrawFigures::Last.Calls;
    state.SetLabel("goal: 0.5 ms, 30 calls, nothing allocated");
  }
  Window::Close();
}

void NewText(benchmark::State& state) {
  const Engine engine;
  Label& label = UiObject::New("label").Add<Label>();
  int number = 0;
  for (auto _ : state) {
    // The number makes each text differ from the one before, so that its shape can't be taken
    // over.
    label.SetText("<color=#FFD800>Score</color> " + std::to_string(++number));
    benchmark::DoNotOptimize(&label.Shape());
  }
}

void NewLetter(benchmark::State& state) {
  const Engine engine;
  uint32_t glyph = 0;
  for (auto _ : state) benchmark::DoNotOptimize(&Glyphs::Get(Fonts::Main(), ++glyph % 400));
}

// The count is fixed because the library would otherwise repeat until the reported seconds add up,
// and these are only a part of what a step really takes.
BENCHMARK_CAPTURE(Drawing, menu, FillMenu)
    ->UseManualTime()
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Drawing, board, FillBoard)
    ->UseManualTime()
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond);
BENCHMARK(NewText)->Unit(benchmark::kMicrosecond);
// With 300 iterations the glyphs asked for are 1 to 300, none of them twice. From the 401st on
// they would repeat, and the figure would mix new glyphs with known ones.
BENCHMARK(NewLetter)->Iterations(300)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
