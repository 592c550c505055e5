/*
 * Tests the background components, and how notches are dodged, in small scenes under the canvas of
 * UiTest. Objects are made from JSON or in code, time is moved on by frames or steps, and then the
 * test reads what would be drawn: material values, padding, sorting, size or alpha. The fixture's
 * Make gives its objects a rect of 400 by 100, on which the expected paddings rest.
 */
#include "client/presentation/background/compound_background.h"
#include "client/presentation/background/effect_on_canvas.h"
#include "client/presentation/background/horizontal_rect_mask_range.h"
#include "client/presentation/background/image_scroller.h"
#include "client/presentation/background/notch_cover.h"
#include "client/presentation/background/page_manager.h"
#include "client/presentation/background/ui_mask_inverter.h"
#include "client/presentation/background/ui_radial_gradient_controller.h"
#include "client/presentation/camera/dodge_notch.h"
#include "engine/data/template.h"
#include "engine/device/screen.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/ui_test.h"

namespace client {
namespace {

class BackgroundTest : public UiTest {
 protected:
  // `components` is put inside the array, while `more` follows it within the same object and so
  // has to begin with a comma.
  SceneObject& Make(const std::string& components, const std::string& more = "") {
    base::JsonReader reader;
    const auto json =
        reader.Parse(R"({"name": "made", "rect": {"size": [400, 100]}, "components": [)" +
                         components + "]" + more + "}",
                     "test");
    const auto tree = ReadTemplate(reader, *json);
    // Faults in the template end the test here, before a half-read object is made from it.
    reader.ThrowFaults();
    return Instantiate(*tree, &canvas);
  }
};

TEST_F(BackgroundTest, GradientsLiveInTheirMaterial) {
  SceneObject& image = Make(
      R"({"class": "Image", "Material": {"Shader": "Brackwen/UIRadialGradient"}},
         {"class": "UIRadialGradientController"})");
  auto& gradient = *image.Find<UIRadialGradientController>();
  gradient.SetCenter({0.5f, 0.25f});
  gradient.SetColor1({1, 0, 0, 1});
  EXPECT_EQ(gradient.Center(), Vector2(0.5f, 0.25f));
  const Material& material = *image.Find<Image>()->Material;
  EXPECT_EQ(material.Get("_CenterY", 0.0f), 0.25f);
  EXPECT_EQ(material.Get("_Color1", White), (Color{1, 0, 0, 1}));

  // The copy must have a material of its own: its blue may not show in the first one, which stays
  // red.
  SceneObject& another = Instantiate(image, &canvas);
  another.Find<UIRadialGradientController>()->SetColor1({0, 0, 1, 1});
  EXPECT_EQ(gradient.Color1(), (Color{1, 0, 0, 1}));

  // Under another shader the controller has nothing to write to. SetHardness(1) is without effect,
  // and the getters give their defaults: white, 1 and 0.
  image.Find<Image>()->Material->Shader = "plain";
  gradient.SetHardness(1);
  EXPECT_EQ(gradient.Color1(), White);
  EXPECT_EQ(gradient.ScaleX(), 1);
  EXPECT_EQ(gradient.Hardness(), 0);
  image.Find<Image>()->DestroyNow();
  EXPECT_FALSE(gradient.IsValid());
}

TEST_F(BackgroundTest, EffectsAreDrawnBeforeTheirCanvas) {
  canvas.Find<Canvas>()->SortingLayer = 3;
  canvas.Find<Canvas>()->SortingOrder = 5;
  const SceneObject& page = Make(R"({"class": "Canvas", "SortingOrder": 7})", R"(, "children": [
      {"components": [{"class": "EffectOnCanvas"}], "children": [
        {"name": "stars", "components": [{"class": "ParticleSystem"}]}]}])");
  Frames(1);
  const auto* stars = page.FindInChildren<ParticleSystem>();
  // The layer 3 comes from the outer canvas, the order from the nearest one: 7 - 1 = 6, just below
  // the page. The outer order 5 plays no part.
  EXPECT_EQ(std::pair(stars->SortingLayer, stars->SortingOrder), std::pair(3, 6));
}

TEST_F(BackgroundTest, PopupsComposeTheirGround) {
  const std::string made =
      R"({"class": "RawImage"},
         {"class": "CompoundBackground", "SourceMaterial": {"Shader": "ui/background"},
          "PatternIntensity": 0.5, "PatternDensity": 3, "PatternScrollSpeed": [1, 2]})";
  SceneObject& first = Make(made);
  auto& background = *first.Find<CompoundBackground>();
  const auto value = [&](std::string_view name, auto fallback) {
    return first.Find<RawImage>()->Material->Get(name, fallback);
  };
  EXPECT_EQ(value("_PatternIntensity", -1.0f), 0);  // the pattern isn't shown
  EXPECT_EQ(value("_PatternDensity", -1.0f), 3);
  // The speed travels as a color: x and y in the first two channels, zeros in the others.
  EXPECT_EQ(value("_PatternSpeed", White), (Color{1, 2, 0, 0}));
  background.ShowPattern = true;
  // ShowPattern is a plain field, so the material learns of it only here.
  background.UpdateMaterial();
  EXPECT_EQ(value("_PatternIntensity", -1.0f), 0.5f);
  // A second background from the same text still has 0, as each writes to its own copy of the
  // material.
  EXPECT_EQ(Make(made).Find<RawImage>()->Material->Get("_PatternIntensity", -1.0f), 0);

  auto sprite = MakeAsset<Sprite>();
  sprite->Texture = MakeTarget(1024, 512);
  // In parts of the whole texture: 256 / 1024 = 0.25 for the left edge and the width, and 128 /
  // 512 = 0.25 for the height.
  sprite->Region = {{256, 0}, {256, 128}};
  background.SetBackgroundSprite(sprite);
  EXPECT_EQ(value("_UVRect", engine::Rect()), (engine::Rect{{0.25f, 0}, {0.25f, 0.25f}}));
  // An empty sprite is ignored, so the texture set before remains.
  background.SetBackgroundSprite({});
  EXPECT_EQ(value("_BackgroundTex", Asset<Texture>()), sprite->Texture);
}

TEST_F(BackgroundTest, PicturesScroll) {
  SceneObject& image = Make(
      R"({"class": "RawImage"},
         {"class": "ImageScroller", "materials": {"Shader": "ui/scrolling"}, "Speed": [2, 0],
          "useTexture": true})");
  engine.Step(0.5f);
  engine.Step(0.5f);
  // The offset is measured against the clock, speed times time, with a small tolerance for
  // rounding.
  EXPECT_NEAR(image.Find<RawImage>()->Material->Offset("_MainTex").X, 2 * Time::Now(), 0.001);
}

TEST_F(BackgroundTest, MasksAreInverted) {
  SceneObject& image =
      Make(R"({"class": "Image", "color": "#FF0000"}, {"class": "UIMaskInverter"})");
  // Asks for the material that the image is drawn with, as it was given none of its own.
  const Material* drawn = image.Find<Image>()->DrawnMaterial();
  ASSERT_TRUE(drawn);
  EXPECT_EQ(drawn->Get("_StencilComp", 0.0f), 6);
}

TEST_F(BackgroundTest, MasksShowARange) {
  struct Case {
    Vector2 Values;
    bool Inverted;
    float Left, Right;
  };
  // On a width of 400, the range 0.25 to 0.75 leaves 0.25 * 400 = 100 on either side. From 0 to
  // 0.5 cuts 200 off the right, and inverted it cuts them off the left. The 5 and 6 of the other
  // two sides must survive.
  for (const Case& test : {Case{{0, 1}, false, 0, 0},
                           {{0.25f, 0.75f}, false, 100, 100},
                           {{0, 0.5f}, false, 0, 200},
                           {{0, 0.5f}, true, 200, 0}}) {
    SceneObject& mask = Make(std::string(R"({"class": "RectMask", "Padding": [0, 0, 5, 6]},
                {"class": "HorizontalRectMaskRange", "mask": ".", "rectTransform": ".", "invert": )") +
                             (test.Inverted ? "true}" : "false}"));
    mask.Find<HorizontalRectMaskRange>()->SetValues(test.Values);
    EXPECT_EQ(mask.Find<RectMask>()->Padding, (Insets{test.Left, test.Right, 5, 6}));
  }
  SceneObject& mask = Make(R"({"class": "RectMask"},
      {"class": "HorizontalRectMaskRange", "mask": ".", "rectTransform": ".", "values": [0, 1]})");
  auto& range = *mask.Find<HorizontalRectMaskRange>();
  range.AnimateMinValue(1, 1, Ease::Linear);
  range.AnimateMaxValue(0.5f, 0.2f, Ease::Linear);
  // Long enough for the maximum to arrive at 0.5, while the minimum, which takes five times as
  // long, is still on its way to 1.
  Frames(20);
  EXPECT_EQ(range.Values().Y, 0.5f);
  const float half = range.Values().X;
  EXPECT_GT(half, 0.3f);
  // Replaces the running animation and starts from the present value: one frame later the minimum
  // may not have risen, and in the end it rests at 0 instead of 1.
  range.AnimateMinValue(0, 0.2f, Ease::Linear);
  Frames(1);
  EXPECT_LE(range.Values().X, half);
  Frames(60);
  EXPECT_EQ(range.Values().X, 0);
}

TEST_F(BackgroundTest, NotchesAreDodgedAndCovered) {
  // The safe area ends 50 pixels below the top of the screen. Both results expect 100, so one
  // pixel is two units of this canvas.
  Screen::Set({540, 960}, {{0, 0}, {540, 910}});
  UiObject& page = UiObject::New("page");
  page.Add<Canvas>();
  auto& low = UiObject::New("low", &page);
  low.Add<DodgeNotch>();
  auto& cover = UiObject::New("cover", &page);
  cover.Add<NotchCover>();
  engine.Step(0);
  EXPECT_EQ(low.AnchoredPosition(), Vector2(0, -100));
  EXPECT_EQ(cover.Size(), Vector2(100, 100));
  // The screen is shared state, and its notch would otherwise reach the tests that run after this
  // one.
  Screen::Set({1080, 1920});
}

TEST_F(BackgroundTest, PagesFadeIntoEachOther) {
  SceneObject& book = Make(R"({"class": "PageManager", "Pages": ["One", "Two"]})",
                           R"(, "children": [
          {"name": "One", "rect": {}, "components": [{"class": "CanvasGroup"}]},
          {"name": "Two", "rect": {}, "components": [{"class": "CanvasGroup"}]}])");
  auto& pages = *book.Find<PageManager>();
  // Counts only pages that are active and fully opaque, so in the middle of a fade the answer is
  // empty.
  const auto shown = [&] {
    std::string names;
    for (SceneObject* page : book.Children())
      if (page->IsActive() && page->Find<CanvasGroup>()->Alpha() == 1) names += page->Name;
    return names;
  };
  EXPECT_EQ(shown(), "");
  pages.Show("One");
  Frames(16);
  EXPECT_EQ(shown(), "One");
  pages.Show("Two");
  // Too short for the change to be complete: One is no longer opaque and Two not yet.
  Frames(10);
  EXPECT_EQ(shown(), "");
  Frames(25);
  EXPECT_EQ(shown(), "Two");
  pages.Show("Two");  // out and in again
  Frames(10);
  EXPECT_EQ(shown(), "");
  Frames(25);
  EXPECT_EQ(shown(), "Two");
}

}  // namespace
}  // namespace client
