/*
 * Tests canvases from collecting to draw commands. The fixture holds an engine, a camera and a
 * canvas; Box adds graphics to the tree, and Drawn brings the canvases up to date, draws one into
 * a list and writes that down as a line of text to compare. Names are found through world
 * matrices, so the boxes of such a test have to stand in different places.
 */
#include "engine/ui/canvas.h"

#include <gtest/gtest.h>

#include "engine/device/screen.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/mask.h"
#include "engine/ui/ui_test.h"

namespace engine {

// Turns a graphic over: its material makes it show outside the mask instead of inside. Asked
// counts how often that material is made.
class Inverting : public Component, public IMaterialModifier {
 public:
  int Asked = 0;
  Asset<Material> GetModifiedMaterial(const Asset<Material>& base) override {
    ++Asked;
    auto copy = MakeAsset<Material>(*base);
    copy->Set("_StencilComp", 6.0f);
    return copy;
  }

 private:
  friend FIELDS_OF(Inverting, Component)
};
REGISTER_TYPE(Inverting)

// Reads the canvas in its creation hook, as elements do that measure their way out of the screen.
class Measuring : public Component {
 public:
  Vector2 Found;
  void OnCreated() override {
    // X takes the height of the parent's rectangle, Y the pixels for each unit.
    Found = {Rect().ParentRect()->Size().Y, Object().FindInParents<Canvas>()->PixelsPerUnit()};
  }

 private:
  friend FIELDS_OF(Measuring, Component)
};
REGISTER_TYPE(Measuring)

namespace {

class CanvasTest : public testing::Test {
 protected:
  CanvasTest()
      : camera(SceneObject::New("camera").Add<Camera>()),
        object(UiObject::New("canvas")),
        canvas(object.Add<Canvas>()) {
    canvas.SetCamera(&camera);
  }
  // The screen's size is shared by the whole program, so the next test gets the usual one back.
  ~CanvasTest() override { Screen::Set({1080, 1920}); }

  static UiObject& Box(std::string name, SceneObject* parent) {
    UiObject& box = UiObject::New(std::move(name), parent);
    box.Add<TestGraphic>();
    return box;
  }
  // What the camera gets: names of what is drawn, masks in brackets, clips in angles.
  std::string Drawn(Canvas& what) {
    // Without this, Draw would read the lists of the previous collection.
    UpdateCanvases();
    DrawList list;
    what.Draw(camera, list);
    std::string text;
    for (const DrawCommand& command : list.Commands) {
      switch (command.What) {
        case DrawCommand::Kind::Draw:
          text += NameAt(command.World);
          break;
        case DrawCommand::Kind::BeginMask:
          text += "[" + NameAt(command.World) + ":";
          break;
        case DrawCommand::Kind::BeginInvertedMask:
          text += "[not " + NameAt(command.World) + ":";
          break;
        case DrawCommand::Kind::EndMask:
          text += "]";
          break;
        case DrawCommand::Kind::BeginClip:
          text += "<";
          break;
        case DrawCommand::Kind::EndClip:
          text += ">";
          break;
      }
      text += " ";
    }
    return text;
  }
  static std::string NameAt(const Matrix& world) {
    // The last graphic with this matrix wins; without one the name stays a question mark.
    std::string name = "?";
    for (SceneObject* top : TopmostObjects())
      for (Graphic* graphic : top->FindAllInChildren<Graphic>())
        if (graphic->Object().WorldMatrix() == world) name = graphic->Object().Name;
    return name;
  }

  // Comes first, so that it is there before the constructor makes objects.
  Engine engine;
  Camera& camera;
  UiObject& object;
  Canvas& canvas;
};

TEST_F(CanvasTest, FillsItsView) {
  struct Case {
    Vector2 Screen;
    bool IsOrthographic;
    float Height;
  };
  // The heights follow from the width of 1080 units: 960 / 540 * 1080 = 1920.
  for (const Case& c :
       {Case{{1080, 2400}, false, 2400}, {{1536, 2048}, false, 1440}, {{540, 960}, true, 1920}}) {
    Screen::Set(c.Screen);
    camera.Settings.IsOrthographic = c.IsOrthographic;
    camera.Object().SetPosition({3, 4, 5});
    camera.Object().SetAngles({0, 90, 0});
    engine.Step(0);
    EXPECT_EQ(object.Size().X, 1080);
    EXPECT_NEAR(object.Size().Y, c.Height, 0.01f);
    EXPECT_EQ(canvas.PixelsPerUnit(), c.Screen.X / 1080);
    const Rect rect = object.Rect();
    const Vector3 low = camera.WorldToView(object.ToWorld(rect.Min));
    const Vector3 high = camera.WorldToView(object.ToWorld(rect.Max()));
    EXPECT_NEAR(low.X, 0, 0.001f);
    EXPECT_NEAR(low.Y, 0, 0.001f);
    EXPECT_NEAR(high.X, 1, 0.001f);
    EXPECT_NEAR(high.Y, 1, 0.001f);
    EXPECT_NEAR(high.Z, canvas.PlaneDistance(), 0.01f);
  }
}

TEST_F(CanvasTest, HasItsSizeFromTheStart) {
  Screen::Set({1536, 2048});
  UiObject& other = UiObject::New("other");
  // Everything is put together before it is switched on; what the child then measures comes
  // without a frame and without a camera.
  other.SetActive(false);
  other.Add<Canvas>();
  auto& measuring = UiObject::New("child", &other).Add<Measuring>();
  other.SetActive(true);
  EXPECT_NEAR(measuring.Found.X, 1440, 0.01f);
  EXPECT_NEAR(measuring.Found.Y, 1536.0f / 1080, 0.001f);
}

TEST_F(CanvasTest, DrawsTheTreeInOrder) {
  Box("back", &object);
  UiObject& popup = UiObject::New("popup", &object);
  Box("panel", &popup).SetPosition({1, 0});
  UiObject& label = Box("label", &popup);
  label.SetPosition({2, 0});
  Box("front", &object).SetPosition({3, 0});
  EXPECT_EQ(Drawn(canvas), "back panel label front ");

  auto& sorting = popup.Add<Canvas>();
  // A canvas without a sorting of its own leaves its part to the one above.
  EXPECT_EQ(Drawn(canvas), "back panel label front ");
  EXPECT_EQ(Drawn(sorting), "");
  sorting.HasOwnSorting = true;
  EXPECT_EQ(Drawn(canvas), "back front ");
  EXPECT_EQ(Drawn(sorting), "panel label ");
  EXPECT_GT(sorting.Rank(), canvas.Rank());
  sorting.SetEnabled(false);
  // Switching it off doesn't give its part back to the canvas above; taking it away does.
  EXPECT_EQ(Drawn(canvas), "back front ");
  sorting.Destroy();
  EXPECT_EQ(Drawn(canvas), "back panel label front ");
  label.Destroy();
  popup.MoveToFirst();
  EXPECT_EQ(Drawn(canvas), "panel back front ");
  canvas.SetCamera(nullptr);
  EXPECT_EQ(Drawn(canvas), "");
}

TEST_F(CanvasTest, RanksFollowTheTree) {
  const auto add = [](SceneObject* parent) -> Canvas& {
    return UiObject::New("canvas", parent).Add<Canvas>();
  };
  SceneObject& group = SceneObject::New("group");
  Canvas& last = add(nullptr);
  Canvas& inGroup = add(&group);
  Canvas& first = add(&group);
  // Added last but standing first in the group, so the order of the tree and that of creation
  // differ.
  first.Object().MoveToFirst();
  UpdateCanvases();
  EXPECT_LT(canvas.Rank(), first.Rank());
  EXPECT_LT(first.Rank(), inGroup.Rank());
  EXPECT_LT(inGroup.Rank(), last.Rank());
  group.MoveToFirst();
  UpdateCanvases();
  EXPECT_LT(inGroup.Rank(), canvas.Rank());
}

TEST_F(CanvasTest, AlphaMultipliesDown) {
  UiObject& outer = UiObject::New("outer", &object);
  UiObject& inner = Box("inner", &outer);
  auto& group = outer.Add<CanvasGroup>();
  group.SetAlpha(0.5f);
  inner.Add<CanvasGroup>().SetAlpha(0.5f);
  inner.Find<Graphic>()->SetTint({1, 0, 1, 0.8f});
  UpdateCanvases();
  DrawList list;
  canvas.Draw(camera, list);
  ASSERT_EQ(list.Commands.size(), 1u);
  // The graphic's own opacity times both groups: 0.8 * 0.5 * 0.5 = 0.2.
  EXPECT_EQ(list.Commands[0].Tint, (Color{1, 0, 1, 0.2f}));
  group.SetAlpha(-3);
  EXPECT_EQ(group.Alpha(), 0);
  // An item without opacity gives no command at all.
  EXPECT_EQ(Drawn(canvas), "");
}

TEST_F(CanvasTest, MasksNest) {
  Box("before", &object);
  UiObject& window = Box("window", &object);
  window.SetPosition({1, 0});
  window.Add<RectMask>();
  Box("row", &window).SetPosition({2, 0});
  UiObject& star = Box("star", &window);
  star.SetPosition({3, 0});
  // The star cuts what lies in it, but isn't drawn itself.
  star.Add<Mask>().ShowsShape = false;
  Box("face", &star).SetPosition({4, 0});
  UiObject& hole = Box("hole", &star);
  hole.SetPosition({5, 0});
  auto& inverting = hole.Add<Inverting>();
  Box("last", &window).SetPosition({6, 0});
  Box("after", &object).SetPosition({7, 0});
  // The window is drawn before its clip begins, as its mask holds only for what is below it. From
  // face to hole the star is ended and begun again inverted, while the clip stays open.
  EXPECT_EQ(Drawn(canvas), "before window < row [star: face ] [not star: hole ] last > after ");
  // Collecting and drawing both ask for the material, yet it is made once until the graphic
  // changes.
  EXPECT_EQ(inverting.Asked, 1);
  hole.Find<Graphic>()->MarkChanged();
  Drawn(canvas);
  EXPECT_EQ(inverting.Asked, 2);
}

TEST_F(CanvasTest, ShapesAreBuiltOnlyWhenTheyChange) {
  UiObject& box = Box("box", &object);
  auto& graphic = *box.Find<TestGraphic>();
  engine.Step(0);
  engine.Step(0);
  EXPECT_EQ(graphic.Builds, 1);
  box.SetAnchoredPosition({50, 50});
  engine.Step(0);
  EXPECT_EQ(graphic.Builds, 1);
  box.SetSizeDelta({20, 20});
  engine.Step(0);
  EXPECT_EQ(graphic.Builds, 2);
  graphic.SetColor(Black);
  engine.Step(0);
  EXPECT_EQ(graphic.Builds, 3);
}

TEST_F(CanvasTest, StandsInTheWorld) {
  UiObject& sign = UiObject::New("sign");
  sign.SetSizeDelta({300, 200});
  sign.SetPosition({9, 9, 9});
  auto& board = sign.Add<Canvas>();
  board.Space = CanvasSpace::World;
  // When it was added, the canvas still stood as one before a camera and overwrote size, position
  // and scale. So they are set again, now that Space says it is in the world.
  sign.SetSizeDelta({300, 200});
  sign.SetPosition({9, 9, 9});
  sign.SetScale(One);
  Box("text", &sign).SetPosition({500, 0});
  engine.Step(0);
  EXPECT_EQ(sign.Size(), (Vector2{300, 200}));
  EXPECT_EQ(Drawn(board), "text ");
  // The text stands 500 right of the board's middle at 9 and reaches 50 further, well beyond the
  // board's own 150.
  EXPECT_EQ(board.WorldBounds().Max.X, 9 + 500 + 50);
}

}  // namespace
}  // namespace engine
