// What effects cost, frame by frame: a whole screen has 0.5 ms for all of its own work. Each figure
// is a frame with the effects' step and with writing down what they show.
#include <benchmark/benchmark.h>

#include "engine/draw/camera.h"
#include "engine/effects/animator.h"
#include "engine/effects/particle_system.h"
#include "engine/effects/spline_follower.h"
#include "engine/effects/trail_renderer.h"
#include "engine/scene/instantiate.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

// Times frames of three scenes: bursts of particles, a steady stream of them, and the lines,
// trails, followers and animators of a match. Stage holds the engine, a camera and a draw list.
// Its Frame steps the engine, then asks each running renderer for its bounds and its drawing
// commands, which it only collects. Each benchmark makes a Stage before any object of its scene
// and calls Frame once per iteration.
struct Stage {
  Stage() { Resources::SetFolder(BUILT_ASSETS); }

  void Frame() {
    Engine::Step(1 / 60.0f);
    // Without this the list would grow with the number of iterations, and so would its memory.
    list.Commands.clear();
    for (Renderer* renderer : Renderer::All())
      if (renderer->IsRunning()) {
        benchmark::DoNotOptimize(renderer->WorldBounds());
        renderer->Draw(Viewer, list);
      }
  }

  // Members are made in the order of their declaration, so the engine must stay above the camera,
  // which is created in it; at the end it is the last to go.
  Engine Running;
  Camera& Viewer = SceneObject::New("camera").Add<Camera>();
  DrawList list;
};

// A celebration: confetti from two sides, and nine bubbles that pop.
void Celebration(benchmark::State& state) {
  Stage stage;
  std::vector<ParticleSystem*> effects;
  for (const char* path :
       {"effects/confetti", "effects/confetti", "effects/pop", "effects/pop", "effects/pop",
        "effects/pop", "effects/pop", "effects/pop", "effects/pop", "effects/pop", "effects/pop"}) {
    auto& effect = Instantiate(Resources::Load<ParticleSystem>(path));
    // The effects are played again through the pointers kept here, so none may vanish when it is
    // over.
    effect.WhenOver = WhenOver::Stay;
    effects.push_back(&effect);
  }
  int frame = 0;
  for (auto _ : state) {
    // Starts all effects in frames 0, 40, 80 and so on, every two thirds of a second. The figure
    // is thus an average over busy and quieter frames.
    if (frame++ % 40 == 0)
      for (ParticleSystem* effect : effects) effect->Play();
    stage.Frame();
  }
  state.SetLabel("goal: 0.1 ms");
}

void ThousandParticles(benchmark::State& state) {
  Stage stage;
  auto& system = SceneObject::New("stream").Add<ParticleSystem>();
  system.IsLooping = true;
  system.Rate = 1000;
  system.Gravity = 3;
  system.Drag = 1;
  system.Spin = {-90, 90};
  system.SizeOverLife = Curve::Smooth({{0, 0}, {0.2f, 1}, {1, 0}});
  system.ColorOverLife.Keys = {{0, White}, {1, Clear}};
  // Sixty frames of 1/60 s are one second, untimed, so that the sparse beginning of the stream
  // doesn't lower the figure.
  for (int i = 0; i < 60; ++i) stage.Frame();
  for (auto _ : state) stage.Frame();
  state.SetLabel("goal: 0.1 ms");
}

// What a match shows all the time: an aiming line with bounces, trails behind flying things, dots
// along an arc, and the characters' animators.
void Match(benchmark::State& state) {
  Stage stage;
  auto& aim = SceneObject::New("aim").Add<LineRenderer>();
  aim.Points = {{0, 0}, {3, 4}, {-3, 12}, {0, 16}};
  auto& arc = SceneObject::New("arc").Add<Spline>();
  for (const float x : {0.0f, 6.0f}) {
    SceneObject& point = SceneObject::New("point", &arc.Object());
    point.SetPosition({x, 0});
    point.Add<SplinePoint>().Out = {0, 4};
  }
  std::vector<SplineFollower*> followers;
  for (int i = 0; i < 24; ++i) {
    followers.push_back(&SceneObject::New("dot").Add<SplineFollower>());
    followers.back()->Spline = arc;
    // Four of the 24 followers draw a trail.
    if (i < 4) followers.back()->Object().Add<TrailRenderer>();
  }
  auto graph = MakeAsset<AnimatorGraph>();
  graph->States.resize(1);
  graph->States[0].second.Loops = true;
  for (int part = 0; part < 8; ++part) {
    PartCurves curves;
    curves.Y = curves.AngleZ = curves.ScaleY = Curve::Smooth({{0, 0}, {0.5f, 1}, {1, 0}});
    // The names are those of the figures' children below; the two loops must be changed together.
    graph->States[0].second.Curves.emplace_back("part" + std::to_string(part), curves);
  }
  for (int i = 0; i < 4; ++i) {
    SceneObject& figure = SceneObject::New("figure");
    for (int part = 0; part < 8; ++part) SceneObject::New("part" + std::to_string(part), &figure);
    // The figure sleeps while it gets its animator, so that the graph is already set when it
    // becomes active.
    figure.SetActive(false);
    figure.Add<Animator>().Graph = graph;
    figure.SetActive(true);
  }
  float time = 0;
  for (auto _ : state) {
    time += 0.01f;
    // The followers are 1/24 of the way apart, and a round takes 100 frames. fmod brings them back
    // to the start: at time 0.5 follower 18 would be at 1.25 and is set to 0.25.
    for (size_t i = 0; i < followers.size(); ++i)
      followers[i]->SetPosition(std::fmod(time + static_cast<float>(i) / 24, 1.0f));
    stage.Frame();
  }
  state.SetLabel("goal: 0.1 ms");
}

BENCHMARK(Celebration)->Unit(benchmark::kMillisecond);
BENCHMARK(ThousandParticles)->Unit(benchmark::kMillisecond);
BENCHMARK(Match)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
