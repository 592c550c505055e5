#include <gtest/gtest.h>

#include "client/presentation/camera_rig.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/scene/scenes.h"
#include "engine/time/engine.h"

namespace client {
namespace {

// With the app's own settings, templates and layers.
class CameraTest : public testing::Test {
 protected:
  CameraTest() {
    Resources::SetFolder(BUILT_ASSETS);
    LoadTheme();
    rig.Activate();
  }
  ~CameraTest() override { Resources::SetFolder("assets"); }

  static bool Draws(const Camera& camera, const char* layer) {
    return camera.Settings.LayerMask & Layers::Mask(Layers::Find(layer));
  }

  Engine engine;
  const Asset<CameraRigConfig> config = Resources::Load<CameraRigConfig>("settings/camera_rig");
  CameraRig rig{*config};
};

TEST_F(CameraTest, TheRigStaysWhenScenesChangeAndDrawsFromTheBackToTheFront) {
  Scenes::Load("Main");
  engine.Step(0);
  ASSERT_TRUE(rig.Game() && rig.GameCameraShake());
  const Camera* inOrder[] = {rig.Game(), rig.UI(), rig.Transition(), rig.TopUI()};
  for (size_t i = 1; i < std::size(inOrder); ++i) {
    EXPECT_GT(inOrder[i]->Settings.Depth, inOrder[i - 1]->Settings.Depth);
    EXPECT_FALSE(inOrder[i]->Settings.ClearsColor);
  }
  for (const Camera* camera : inOrder)
    for (const char* layer : {"Offscreen", "MiniGame", "Highlight", "Limbo"})
      EXPECT_FALSE(Draws(*camera, layer)) << layer;
  EXPECT_TRUE(Draws(*rig.UI(), "UI"));
  EXPECT_TRUE(Draws(*rig.Transition(), "Transition"));
}

TEST_F(CameraTest, AMiniGameIsDrawnOverTheBoard) {
  Camera& game = *rig.Game();
  game.Object().SetWorldPosition({1, 2, -30});
  game.Settings.FieldOfView = 40;
  rig.CreateMiniGameOverlayCamera();
  rig.CreateMiniGameOverlayCamera();  // the first one is gone
  ASSERT_EQ(game.Overlays.size(), 1u);
  const Ref<Camera> overlay = game.Overlays[0];
  EXPECT_EQ(overlay->Object().WorldPosition(), Vector3(1, 2, -30));
  EXPECT_EQ(overlay->Settings.FieldOfView, 40);
  EXPECT_EQ(overlay->Settings.LayerMask, Layers::Mask(Layers::Find("MiniGame")));
  EXPECT_EQ(overlay->Settings.ClearColor, Clear);
  rig.DestroyMiniGameOverlayCamera();
  EXPECT_FALSE(overlay);
  EXPECT_TRUE(game.Overlays.empty());
}

TEST_F(CameraTest, AfterItsEndTheRigIsHarmless) {
  rig.CreateMiniGameOverlayCamera();
  rig.Dispose();
  rig.Dispose();
  engine.Step(0);
  EXPECT_FALSE(FindInScenes<Camera>(Include::All));
  EXPECT_FALSE(rig.UI() || rig.Game() || rig.Transition() || rig.TopUI() || rig.GameCameraShake());
  rig.CreateMiniGameOverlayCamera();
  rig.DestroyMiniGameOverlayCamera();
  EXPECT_FALSE(FindInScenes<Camera>(Include::All));
}

}  // namespace
}  // namespace client
