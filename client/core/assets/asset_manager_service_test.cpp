/*
 * Checks how assets are found by class and variant, using two small JSON files in a temporary
 * folder. The fixture points the shared resource folder there and back to "assets" when it ends.
 * Every lookup goes through one helper that turns the task's outcome into text, so success and the
 * kinds of failure can be compared in the same way.
 */
#include "client/core/assets/asset_manager_service.h"

#include <gtest/gtest.h>

#include <fstream>

#include "base/test_folder.h"
#include "engine/sound/source.h"
#include "engine/time/engine.h"

namespace client {
namespace {

class AssetManagerTest : public testing::Test {
 protected:
  AssetManagerTest() {
    Resources::SetFolder(folder.Path());
    std::ofstream(folder / "horn.json") << R"({"components": [{"class": "SoundSource"}]})";
    std::ofstream(folder / "stone.json") << R"({"name": "Stone"})";
    // Stone and Lost are there to fail: stone.json has no SoundSource, and there is no file for
    // "lost". Summer fails earlier, as it has no entry.
    settings.Assets = {{"SoundSource", {"horn"}},
                       {"SoundSource_Winter", {"horn"}},
                       {"SoundSource_Stone", {"stone"}},
                       {"SoundSource_Lost", {"lost"}}};
  }
  ~AssetManagerTest() override { Resources::SetFolder("assets"); }

  // What is loaded, or why not.
  std::string load(const std::string& variant) {
    const Task<Asset<SoundSource>> task = manager->Load<SoundSource>(variant);
    // Load is a coroutine that waits for Resources::LoadLater, so the engine has to step before
    // the task has an outcome.
    engine.Step(0);
    engine.Step(0);
    if (task.Status() == TaskStatus::Succeeded) return "loaded";
    try {
      std::rethrow_exception(task.Core()->Failure());
    } catch (const std::exception& error) {
      return error.what();
    }
  }

  Engine engine;
  base::TestFolder folder;
  AssetManagerServiceConfig settings;
  Owned<IAssetManagerService> manager = Make<AssetManagerService>(settings);
};

TEST_F(AssetManagerTest, FindsAssetsByTheirClass) {
  EXPECT_EQ(load(""), "loaded");
  EXPECT_EQ(load("Winter"), "loaded");
  EXPECT_EQ(load("Summer"), "Asset with asset key SoundSource_Summer was not found.");
  EXPECT_EQ(load("Lost"), "Failed to load asset from path: lost.");
  EXPECT_EQ(load("Stone"), "Asset loaded but is not of the expected type SoundSource.");
}

}  // namespace
}  // namespace client
