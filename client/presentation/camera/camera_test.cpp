/*
 * Tests the camera rig and what depends on it: canvases, the background camera, conversions
 * between cameras and two viewports. The fixture builds a rig from the app's own settings and
 * registers it as a service, where components find it through ServiceLocator. The tests build
 * objects in code or from JSON, step the engine so that they start, and compare what the cameras
 * see.
 */
#include <gtest/gtest.h>

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/services/services_container.h"
#include "client/presentation/camera/background_camera_controller.h"
#include "client/presentation/camera/camera_utils.h"
#include "client/presentation/camera/canvas_camera_settings.h"
#include "client/presentation/camera/dynamic_viewport.h"
#include "client/presentation/camera/dynamic_viewport_perspective.h"
#include "client/presentation/camera_rig.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/template.h"
#include "engine/data/values.h"
#include "engine/device/screen.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scenes.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"

namespace client {
namespace {

// Something to be seen, of the size of its object.
class Block : public Renderer {
 public:
  // The scale is the size: {11, 8, 0} around the origin gives bounds from {-5.5, -4, 0} to {5.5,
  // 4, 0}.
  Bounds WorldBounds() const override {
    const Vector3 half = Object().WorldScale() * 0.5f;
    return {Object().WorldPosition() - half, Object().WorldPosition() + half};
  }
  void Draw(const Camera&, DrawList&) override {}
  friend FIELDS_OF(Block, Renderer)
};
REGISTER_TYPE(Block)

// With the app's own settings, templates and layers.
class CameraTest : public testing::Test {
 protected:
  // The members are initialised before this body runs, so the rig is registered by the time
  // ActivateAll is called.
  CameraTest() {
    ServiceLocator::Initialize(services.get());
    services->ActivateAll();
  }
  ~CameraTest() override {
    // The container is disposed of while the locator still points at it. Locator, asset folder and
    // screen are global, and would carry over into the next test.
    services->Dispose();
    ServiceLocator::Initialize(nullptr);
    Resources::SetFolder("assets");
    Screen::Set({1080, 1920});
  }

  static bool Draws(const Camera& camera, const char* layer) {
    return camera.Settings.LayerMask & Layers::Mask(Layers::Find(layer));
  }

  // The order of these members counts: config sets the folder and loads the theme before the
  // settings, and rig needs both config and services. They are destroyed in reverse, the engine
  // last.
  Engine engine;
  const Asset<CameraRigConfig> config = [] {
    Resources::SetFolder(BUILT_ASSETS);
    LoadTheme();
    return Resources::Load<CameraRigConfig>("settings/camera_rig");
  }();
  const Owned<ServicesContainer> services = Make<ServicesContainer>();
  ICameraRig& rig = services->Register<ICameraRig>(Make<CameraRig>(*config));
};

TEST_F(CameraTest, TheRigStaysWhenScenesChangeAndDrawsFromTheBackToTheFront) {
  // The rig exists before this load, so it has to survive the change of scene.
  Scenes::Load("Main");
  engine.Step(0);
  ASSERT_TRUE(rig.Game() && rig.GameCameraShake());
  const Camera* inOrder[] = {rig.Game(), rig.UI(), rig.Transition(), rig.TopUI()};
  // Starts at 1, since the backmost camera has none behind it; the others must not wipe out what
  // was drawn before them.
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
  // A Ref, so that it can be seen to turn null when the camera is destroyed.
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
  // After the end these calls must neither fail nor bring back a camera.
  rig.CreateMiniGameOverlayCamera();
  rig.DestroyMiniGameOverlayCamera();
  EXPECT_FALSE(FindInScenes<Camera>(Include::All));
}

TEST_F(CameraTest, CanvasesAndTheGamesCameraTakeTheirPlacesWhenTheyStart) {
  Canvas& canvas = UiObject::New("Canvas").Add<Canvas>();
  auto& settings = canvas.Object().Add<CanvasCameraSettings>();
  settings.CameraType = CameraType::TopUI;
  settings.SortingLayerName = "Highlight";
  settings.Distance = 50;
  SceneObject& place = SceneObject::New("View");
  place.SetPosition({1, 2, -9});
  place.SetAngles({0, 0, 20});
  place.Add<BackgroundCameraController>().FieldOfView = 45;
  // The components start in this step, after their fields have been set.
  engine.Step(0);
  EXPECT_EQ(canvas.Camera(), rig.TopUI());
  EXPECT_EQ(canvas.PlaneDistance(), 50);
  EXPECT_EQ(canvas.SortingLayer, Layers::FindSorting("Highlight"));
  EXPECT_EQ(rig.Game()->Object().WorldPosition(), Vector3(1, 2, -9));
  EXPECT_NEAR(rig.Game()->Object().Angles().Z, 20, 1e-3);
  EXPECT_EQ(rig.Game()->Settings.FieldOfView, 45);
}

TEST_F(CameraTest, APointOfTheGameKeepsItsPlaceOnTheScreenInTheInterface) {
  SceneObject& game = rig.Game()->Object();
  game.SetWorldPosition({3, -1, -12});
  game.SetAngles({10, 20, 0});
  // Offsets in the camera's own space, so Z is the distance to be kept, whichever way the camera
  // is turned.
  for (const Vector3 offset : {Vector3(0, 0, 8), {2, 3, 8}, {-1, -4, 20}}) {
    const Vector3 point = game.ToWorld(offset);
    const Vector3 converted = CameraUtils::GameSpacePositionToUISpace(point);
    const Vector3 seen = rig.UI()->WorldToView(converted);
    const Vector3 before = rig.Game()->WorldToView(point);
    EXPECT_LT((seen - before).Length(), 1e-3f);
    EXPECT_NEAR(before.Z, offset.Z, 1e-3);
  }
}

TEST_F(CameraTest, AViewportShowsTheSameWidthOnEveryScreen) {
  SceneObject& object = SceneObject::New("Camera");
  Camera& camera = object.Add<Camera>();
  camera.Settings.IsOrthographic = true;
  auto& viewport = object.Add<DynamicViewport>();
  engine.Step(0);
  // Half the visible height: a width of 800 on 1080 by 1920 gives 400 * 1920 / 1080 = 711.1.
  EXPECT_NEAR(camera.Settings.OrthographicSize, 711.1, 0.05);
  Screen::Set({1536, 2048});
  viewport.Adjust();
  // View coordinates 0 and 1 are the left and right edges, so the difference is the visible width.
  EXPECT_NEAR(camera.ViewToWorld({1, 0, 1}).X - camera.ViewToWorld({0, 0, 1}).X, 800, 0.01);
}

TEST_F(CameraTest, TheBoardFillsWhatTheBandAboveItLeaves) {
  base::JsonReader reader;
  // The hidden block has a scale of 100: if the bounds counted inactive objects, the board would
  // come out far too large.
  const auto json = reader.Parse(R"({"children": [
    {
      "name": "Board", "position": [0, -1, 0],
      "children": [
        {"name": "Block", "components": [{"class": "Block"}]},
        {"name": "Hidden", "active": false, "scale": 100, "components": [{"class": "Block"}]}
      ]
    },
    {
      "name": "Canvas", "rect": {},
      "components": [
        {"class": "Canvas"},
        {"class": "DynamicViewportPerspective", "TopUI": "Band", "Canvas": ".", "Target": "../Board"}
      ],
      "children": [{"name": "Band", "rect": {"low": [0, 1], "high": [1, 1], "size": [0, 10]}}]
    }
  ]})",
                                 "match");
  const auto display = ReadTemplate(reader, *json);
  reader.ThrowFaults();
  SceneObject& match = Instantiate(*display);
  SceneObject& block = *match.FindByPath("Board/Block");
  const auto& band = dynamic_cast<UiObject&>(*match.FindByPath("Canvas/Band"));
  engine.Step(0);

  struct Case {
    const char* Name;
    Vector2 Screen, Board;
    float Notch;  // in pixels
    bool FillsWidth;
  };
  for (const Case& one : {Case{"wide board", {1080, 1920}, {11, 8}, 0, true},
                          {"tall board", {1080, 1920}, {5, 14}, 0, false},
                          {"tablet", {1536, 2048}, {11, 14}, 0, false},
                          {"notch", {1080, 2400}, {5, 14}, 100, false}}) {
    SCOPED_TRACE(one.Name);
    // The tall board follows the wide one on the same screen, so there the event must bring about
    // the new fit. A new screen size, as on the tablet, has to be noticed without it.
    const bool followsTheWindow = Screen::Size() != one.Screen;
    // The safe area ends below the notch: 2400 - 100 = 2300.
    Screen::Set(one.Screen, {{}, one.Screen - Vector2(0, one.Notch)});
    block.SetScale({one.Board, 0});
    if (!followsTheWindow) EventBus::OnGameSceneReady.Raise();
    engine.Step(0);
    const Bounds bounds = DynamicViewportPerspective::GetBound(*match.FindByPath("Board"));
    EXPECT_EQ(bounds.Size().XY(), one.Board);
    const Vector3 low = rig.Game()->WorldToScreen(bounds.Min);
    const Vector3 high = rig.Game()->WorldToScreen(bounds.Max);
    const float unit = one.Screen.X / Canvas::ReferenceWidth;
    // The band's least height in the canvas's units; the notch is in pixels, so it is divided by
    // unit first.
    const float smallest = 160 + one.Notch / unit;
    EXPECT_NEAR(low.Y, 0, 0.1);
    EXPECT_NEAR(high.Y, one.Screen.Y - band.Size().Y * unit, 0.1);
    // A wide board is limited by the width, so height is left over and the band grows past its
    // least size. A tall one is limited by the height and leaves room at the sides.
    if (one.FillsWidth) {
      EXPECT_NEAR(low.X, 0, 0.1);
      EXPECT_GT(band.Size().Y, smallest);
    } else {
      EXPECT_GT(low.X, 0);
      EXPECT_NEAR(band.Size().Y, smallest, 0.1);
    }
  }
}

}  // namespace
}  // namespace client
