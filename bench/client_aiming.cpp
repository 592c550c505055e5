// What it costs to show where a shot will go, in each frame while a player aims.
#include <benchmark/benchmark.h>

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/aim/base_launcher_effect.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/launcher/launcher_controller_container.h"
#include "client/match/launcher/local_input.h"
#include "client/match/played_match_test.h"
#include "client/match/views/entity_visual.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

// The finger has turned a little since the last frame. The flattest shots bounce most.
void Aim(benchmark::State& state, const char* file) {
  PlayedMatch match;
  SceneObject& scene = SceneObject::New("scene");
  auto& input = scene.Add<LocalInput>();
  auto& rig = Instantiate(Resources::Load<LauncherRig>("ui/hud/sling"), &scene);
  auto& container = scene.Add<LauncherControllerContainer>();
  container.LauncherRig = rig;
  match.Start();
  match.Until([&] { return LauncherAim::IsPersonsMove(match.F()); });
  rig.EntityView->EntityHandle = match.F().LauncherEntity();
  rig.Object().SetWorldPosition({0, -6.53f});
  auto& effect = Instantiate(Resources::Load<BaseLauncherEffect>(file));
  effect.Init();
  int step = 0;
  for (auto _ : state) {
    input.SetAimInput(0, lockstep::FixedPoint::FromRaw(33000 + step++ % 1000 * 100), true);
    effect.UpdateAim(match.F());
  }
}
BENCHMARK_CAPTURE(Aim, Dots, "aim/dotted_line")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Aim, Laser, "aim/laser_line")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
