// Loading a match's data, and making entities from it.
#include <benchmark/benchmark.h>

#include "base/test_folder.h"
#include "lockstep/data/entity_template.h"
#include "lockstep/physics/test_world.h"

namespace lockstep {
namespace {

const std::string bubble = R"({"class": "EntityTemplate", "id": "0000000000000000", "Components": [
  {"class": "Pose2D", "Position": {"X": 1.5, "Y": -2}, "Rotation": 0.5},
  {"class": "BodyCollider2D", "Layer": 1, "Radius": 0.45, "Restitution": 1, "HasCallbacks": true},
  {"class": "PhysicalBody2D", "GravityScale": 0, "Velocity": {"X": 3, "Y": 4}}]})";

void LoadFolderOf300Files(benchmark::State& state) {
  const base::TestFolder folder;
  for (int i = 0; i < 300; ++i) {
    std::string text = bubble;
    text.replace(text.find("0000000000000000"), 16, ToString(AssetUid{1000 + uint64_t(i)}));
    folder.Write("bubble" + std::to_string(i) + ".json", text);
  }
  const ComponentTypes components = FrameworkComponents();
  for (auto _ : state) AssetDirectory::Load(folder.Path(), components);
}

void CreateFromTemplateAndDestroy(benchmark::State& state) {
  const base::TestFolder folder;
  folder.Write("bubble.json", std::string(bubble).replace(bubble.find("0000000000000000"), 1, "1"));
  TestWorld world;
  const auto assets = AssetDirectory::Load(folder.Path(), world.Components);
  const auto* prototype = dynamic_cast<const EntityTemplate*>(assets->FindByName("bubble"));
  for (auto _ : state) {
    for (int i = 0; i < 100; ++i) world.Frame->Destroy(Create(*world.Frame, *prototype));
    world.Run();
  }
  state.SetItemsProcessed(state.iterations() * 100);
}

BENCHMARK(LoadFolderOf300Files)->Unit(benchmark::kMillisecond);
BENCHMARK(CreateFromTemplateAndDestroy)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace lockstep

BENCHMARK_MAIN();
