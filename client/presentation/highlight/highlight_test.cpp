/*
 * Checks the highlight service together with its real view, settings and camera rig. Time moves
 * only when a test steps the engine or runs frames, so the states between a fade's start and its
 * end can be looked at. Most tests pass false for animation, which makes lifting and reverting
 * happen within the call. What gets logged as a warning or worse is collected, so a test can
 * compare it with what it expects.
 */
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/test_services.h"
#include "client/presentation/camera_rig.h"
#include "client/presentation/highlight_service.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/scene/layers.h"
#include "engine/ui/ui_test.h"

namespace client {
namespace {

using Group = std::vector<Ref<SceneObject>>;

// The fixture is itself the logger, so it registers in the constructor and has to leave again in
// the destructor, before its list of messages goes.
class HighlightTest : public UiTest, public ILogger {
 protected:
  HighlightTest() {
    LoadTheme();
    Brackwenlog::AddLogger(*this, LogSeverity::Warning);
    // Copied into a member because the service keeps a reference to its settings, not a copy.
    config = *Resources::Load<HighlightServiceConfig>("settings/highlight_service");
    rigConfig = *Resources::Load<CameraRigConfig>("settings/camera_rig");
    service = &services.Add<IHighlightService, HighlightService>(config);
    rig = &services.Add<ICameraRig, CameraRig>(rigConfig);
    lifted = Layers::Find("Highlight");
    view = FindObject("[HighlightServiceView]")->Find<HighlightView>();
    Frames(1);
  }
  ~HighlightTest() override { Brackwenlog::RemoveLogger(*this); }
  void Log(const std::string& message, LogSeverity, const LogTags& tags) override {
    EXPECT_EQ(tags, LogTags{"Highlight"});
    logged.push_back(message);
  }

  // The group is set even when it holds nothing, so an empty list here leads to the warning about
  // an empty group and not to the error about a null one.
  static std::shared_ptr<HighlightDefinition> Objects(Group objects, bool recursive = true) {
    HighlightDefinition definition;
    definition.HighlightType = HighlightType::ObjectsGroup;
    definition.HighlightObjectsGroups = std::move(objects);
    definition.Recursive = recursive;
    return std::make_shared<HighlightDefinition>(definition);
  }
  static SceneObject& New(int layer, SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::New("object", parent);
    object.Layer = layer;
    return object;
  }
  // A disabled image counts as no darkness, whatever alpha its colour still has.
  float Darkness() const {
    const Image& dim = view->DimImage();
    return dim.IsEnabled() ? dim.Color().A : 0;
  }

  TestServices services;
  HighlightServiceConfig config;
  CameraRigConfig rigConfig;
  HighlightService* service;
  CameraRig* rig;
  Ref<HighlightView> view;
  int lifted;
  std::vector<std::string> logged;
};

// The board has three children, one of them with a child of its own and another with one that is
// left behind later. Each object starts on a known layer, so a mix-up between entries would show.
TEST_F(HighlightTest, ObjectsReturnToTheirOwnLayers) {
  SceneObject& board = New(1);
  SceneObject& bubble = New(2, &board);
  SceneObject& face = New(3, &bubble);
  SceneObject& moved = New(1, &board);
  SceneObject& below = New(2, &moved);
  SceneObject& destroyed = New(0, &board);
  SceneObject& last = New(3, &board);
  SceneObject& alone = New(2);
  SceneObject& child = New(1, &alone);

  // Groups may overlap.
  service->Highlight(Objects({board, bubble, alone}), false, false);
  for (const auto* object : {&board, &bubble, &face, &below, &last, &alone, &child})
    EXPECT_EQ(object->Layer, lifted);
  // This object was reached through the board and not named itself. It therefore keeps layer 0,
  // and the one below it stays on the highlight layer.
  moved.Layer = 0;
  // The entry of a destroyed object is skipped, and the sibling recorded after it must still get
  // layer 3 back.
  destroyed.DestroyNow();
  // Unlike the moved one, this object is named in the group, so it returns to layer 2 in spite of
  // the change.
  alone.Layer = 0;
  service->ClearHighlight(false);
  EXPECT_EQ(board.Layer, 1);
  EXPECT_EQ(bubble.Layer, 2);
  EXPECT_EQ(face.Layer, 3);
  EXPECT_EQ(moved.Layer, 0);
  EXPECT_EQ(below.Layer, lifted);
  EXPECT_EQ(last.Layer, 3);
  EXPECT_EQ(alone.Layer, 2);
  EXPECT_EQ(child.Layer, 1);

  // Without recursion the child is left on its layer.
  service->Highlight(Objects({alone}, false), false, false);
  EXPECT_EQ(child.Layer, 1);
}

TEST_F(HighlightTest, TheirPictureIsTakenFromWhereTheGameIsSeen) {
  const auto& camera = *view->Object().FindByPath("Camera")->Find<Camera>();
  EXPECT_FALSE(camera.IsRunning());
  service->Highlight(Objects({New(1)}), false, false);
  // The game's camera changes only after the highlight has begun, so the picture's camera has to
  // follow it in a later frame and not just copy it once.
  rig->Game()->Object().SetPosition({3, -2, -30});
  rig->Game()->Object().SetAngles({10, 0, 5});
  rig->Game()->Settings.FieldOfView = 40;
  Frames(1);
  EXPECT_TRUE(camera.IsRunning() && camera.Settings.Target);
  // Two points at different depths, so that position, angle and field of view must agree for both
  // to match.
  for (const Vector3 point : {Vector3{0, 0, 0}, {4, 5, 2}}) {
    const Vector3 filmed = camera.WorldToView(point), seen = rig->Game()->WorldToView(point);
    EXPECT_NEAR(filmed.X, seen.X, 0.001f);
    EXPECT_NEAR(filmed.Y, seen.Y, 0.001f);
  }
  service->ClearHighlight(false);
  EXPECT_FALSE(camera.IsRunning() || camera.Settings.Target);
}

TEST_F(HighlightTest, PartsOfTheInterfaceGetACanvasForAWhile) {
  UiObject& plain = Box("plain", {{0, 0}, {50, 50}});
  UiObject& sorted = Box("sorted", {{0, 0}, {50, 50}});
  UiObject& gone = Box("gone", {{0, 0}, {50, 50}});
  Canvas& own = sorted.Add<Canvas>();
  own.SortingLayer = 3;
  const auto definition = std::make_shared<HighlightDefinition>();
  definition->HighlightType = HighlightType::UIGroup;
  // The second mention of the plain box finds the canvas that the first one added, which must not
  // be taken for one that was there before.
  definition->HighlightUIGroup = {gone, plain, sorted, plain};
  const int layer = Layers::FindSorting("Highlight");
  // The second round shows that the first left nothing behind, and it meets a reference to an
  // object that is gone.
  for (int time = 0; time < 2; ++time) {
    service->Highlight(definition, false, false);
    EXPECT_TRUE(plain.Find<Canvas>()->HasOwnSorting && own.HasOwnSorting);
    EXPECT_EQ(plain.Find<Canvas>()->SortingLayer, layer);
    EXPECT_EQ(own.SortingLayer, layer);
    if (time == 0) gone.DestroyNow();
    service->ClearHighlight(false);
    EXPECT_FALSE(plain.Find<Canvas>());
    EXPECT_FALSE(own.HasOwnSorting);
    EXPECT_EQ(own.SortingLayer, 3);
  }
}

TEST_F(HighlightTest, TheScreenDarkensAndBrightens) {
  EXPECT_EQ(Darkness(), 0);
  service->DarkenScreen();
  // A fade over the whole way is still running after 0.25 seconds and has ended by 0.27.
  engine.Step(0.25f);
  EXPECT_LT(Darkness(), 0.65f);
  engine.Step(0.02f);
  EXPECT_FLOAT_EQ(Darkness(), 0.65f);
  service->ClearHighlight();
  engine.Step(0.1f);
  EXPECT_GT(Darkness(), 0);
  // The one that goes makes room first, from where it is.
  service->DarkenScreen();
  // The fade out starts again from the alpha reached so far and has less time to run, so it is
  // over within these 0.2 seconds. The new darkness begins from 0 after that.
  engine.Step(0.2f);
  EXPECT_EQ(Darkness(), 0);
  engine.Step(0.27f);
  EXPECT_FLOAT_EQ(Darkness(), 0.65f);

  service->ClearHighlight(false);
  service->DarkenScreen();
  engine.Step(0.1f);
  service->ClearHighlight(false);  // the fade that runs must not go on
  // Long enough for a surviving fade to have darkened the screen again.
  engine.Step(1);
  EXPECT_EQ(Darkness(), 0);
  EXPECT_EQ(logged, std::vector<std::string>());
}

TEST_F(HighlightTest, ANewOneTakesThePlaceOfTheOld) {
  SceneObject& first = New(1);
  SceneObject& second = New(1);
  SceneObject& third = New(1);
  const auto expect = [&](int a, int b, int c) {
    EXPECT_EQ(first.Layer, a);
    EXPECT_EQ(second.Layer, b);
    EXPECT_EQ(third.Layer, c);
  };
  service->Highlight(Objects({first}), false, false);
  service->Highlight(Objects({second}));
  engine.Step(0.1f);
  // During the fade out the old object is still lifted and the new one is untouched. Their roles
  // change only once the fade has ended.
  expect(lifted, 1, 1);
  engine.Step(0.2f);
  expect(1, lifted, 1);

  // Between the old one's end and that of the frame, the one that waits gives way too.
  service->Highlight(Objects({first}), false, false);
  // An instant replacement reverts the old highlight within the call but shows the new one a frame
  // later, so nothing is lifted in between.
  expect(1, 1, 1);
  service->Highlight(Objects({third}), false, false);
  expect(1, 1, 1);
  Frames(1);
  expect(1, 1, lifted);
  // The third object is reverted at once and the first one waits. Clearing drops that request, so
  // the next frame lifts nothing.
  service->Highlight(Objects({first}), false, false);
  service->ClearHighlight();
  Frames(1);
  expect(1, 1, 1);
  EXPECT_EQ(logged, std::vector<std::string>());
}

TEST_F(HighlightTest, AnAreaOfTheBoardStaysBright) {
  const auto definition = std::make_shared<HighlightDefinition>();
  definition->HighlightType = HighlightType::Area;
  definition->HighlightAreaPosition = {2, -3};
  definition->HighlightAreaSizeDelta = {400, 300};
  service->Highlight(definition, false, false);
  const auto& area = *dynamic_cast<UiObject*>(view->DimImage().Object().Parent());
  EXPECT_EQ(area.Size(), Vector2(400, 300));
  EXPECT_EQ(area.Position().Z, 0);
  // The interface and the board are seen by different cameras, so the two places are compared on
  // the screen, to within half a pixel.
  const Vector2 onScreen = rig->UI()->WorldToScreen(area.WorldPosition()).XY();
  const Vector2 wanted = rig->Game()->WorldToScreen({2, -3}).XY();
  EXPECT_NEAR(onScreen.X, wanted.X, 0.5f);
  EXPECT_NEAR(onScreen.Y, wanted.Y, 0.5f);
  // The service has written the converted position into the definition, which now holds one of the
  // interface's space.
  const Vector3 written(definition->HighlightAreaPosition);
  EXPECT_NEAR(rig->UI()->WorldToScreen(written).X, wanted.X, 0.5f);

  service->ClearHighlight(false);
  EXPECT_EQ(area.Size(), Vector2());
}

TEST_F(HighlightTest, WhatCantBeLiftedIsLoggedAndTheRestIsShown) {
  const auto definition = std::make_shared<HighlightDefinition>();
  definition->HighlightType = HighlightType::ObjectsGroup | HighlightType::UIGroup;
  // With nothing shown, replacing logs an error and starts nothing, while the clearing after it is
  // silent.
  service->ReplaceHighlight(definition);
  service->ClearHighlight();
  service->Highlight(definition, false, false);
  // Neither the null group nor the empty one keeps the screen from darkening.
  EXPECT_FLOAT_EQ(Darkness(), 0.65f);
  service->ClearHighlight(false);
  service->Highlight(Objects({}), false, false);
  EXPECT_EQ(logged, (std::vector<std::string>{
                        "Failed to replace highlight, no highlight is currently active",
                        "Failed object highlight, given highlight group is null.",
                        "Failed UI group highlight, given highlight UI group is empty.",
                        "Failed object highlight, given highlight group is empty."}));
}

}  // namespace
}  // namespace client
