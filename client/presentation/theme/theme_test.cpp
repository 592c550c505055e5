/*
 * Checks drawn boxes by their pixels, and the theme and the button faces by running them in a
 * small interface. At reads a pixel back by its place on the canvas, and ThemeTest points the
 * resources at the built theme. Folder and screen size outlast a single test, so what a test
 * changes has to be set back.
 */
#include <filesystem>
#include <fstream>

#include "base/test_folder.h"
#include "client/presentation/theme/box.h"
#include "client/presentation/theme/button_face.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/theme.h"
#include "engine/device/screen.h"
#include "engine/ui/button.h"
#include "engine/ui/ui_test.h"

namespace client {
namespace {

const Color Face{1, 0.5f, 0, 1}, Lip{0, 0, 1, 1};

// In units from the upper left corner of the rectangle that the sprite is put into.
Color At(const Sprite& sprite, Vector2 place) {
  const Texture& picture = *sprite.Texture;
  const float scale = sprite.PixelsPerUnit / 100;
  // A place may lie outside of the rectangle as far as the overhang reaches, which is how the
  // shadow is read.
  const auto x = static_cast<size_t>(sprite.Overhang.Left + place.X * scale);
  // Rows run from the bottom up while place counts downward.
  const auto y = static_cast<size_t>(static_cast<float>(picture.Height) - sprite.Overhang.Top -
                                     place.Y * scale);
  const uint8_t* pixel = &picture.Pixels[(y * static_cast<size_t>(picture.Width) + x) * 4];
  const auto part = [&](int i) { return static_cast<float>(pixel[i]) / 255; };
  return {part(0), part(1), part(2), part(3)};
}

void ExpectNear(Color found, Color expected) {
  EXPECT_NEAR(found.R, expected.R, 0.01f);
  EXPECT_NEAR(found.G, expected.G, 0.01f);
  EXPECT_NEAR(found.B, expected.B, 0.01f);
  EXPECT_NEAR(found.A, expected.A, 0.01f);
}

TEST(Boxes, HaveRoundCornersALipAndAShadow) {
  const Box box{
      .Fill = {Face}, .Corner = 30, .Lip = Lip, .LipHeight = 10, .Shadow = {Black, 12, 20}};
  for (const float scale : {0.5f, 1.0f, 1.4222f}) {
    const Sprite whole = Draw(box, BoxPart::Whole, scale);
    const Vector2 size = whole.SizeOnCanvas();
    const float middle = size.X / 2;
    ExpectNear(At(whole, {middle, 30}), Face);
    ExpectNear(At(whole, {middle, size.Y - 5}), Lip);
    EXPECT_LT(At(whole, {2, 2}).R, 0.1f);                // only shadow
    // The shadow's edge lies 12 lower than the box's: 6 below the box is still 6 within the
    // shadow, about 0.72 of full, while 4 above the box is 16 beyond it, about 0.03.
    EXPECT_GT(At(whole, {middle, size.Y + 6}).A, 0.5f);  // more of it below
    EXPECT_LT(At(whole, {middle, -4}).A, 0.2f);          // than above
    // For its first 10 units a lip alone shows nothing but the black shadow. Alpha is set aside
    // here, so a trace of the lip's blue is what would fail.
    ExpectNear(At(Draw(box, BoxPart::Lip, scale), {middle, 5}).WithAlpha(0), {0, 0, 0, 0});
    const Sprite face = Draw(box, BoxPart::Face, scale);
    // A face alone has neither shadow nor lip, so its own colour reaches down to the lower edge.
    EXPECT_EQ(face.Overhang, Insets());
    ExpectNear(At(face, {middle, face.SizeOnCanvas().Y - 2}), Face);
  }
}

class ThemeTest : public UiTest {
 protected:
  ThemeTest() { Resources::SetFolder(BUILT_ASSETS); }
  ~ThemeTest() override { Resources::SetFolder("assets"); }

  static Asset<Sprite> Named(std::string_view name) {
    return Resources::Load<Sprite>(Theme::Find(name)->Text());
  }
};

TEST_F(ThemeTest, AnotherAccentColourNeedsNoBuild) {
  const base::TestFolder folder;
  std::ifstream in(std::string(BUILT_ASSETS) + "/ui/theme.json");
  std::string theme{std::istreambuf_iterator<char>(in), {}};
  // Each literal has nine characters with its quotes. If the theme lacks one, find gives npos and
  // replace throws, which fails the test.
  for (const char* accent : {"\"#FFC93C\"", "\"#FFAE1A\""})
    theme.replace(theme.find(accent), 9, "\"#00FF00\"");
  std::filesystem::create_directories(folder / "ui");
  std::ofstream(folder / "ui/theme.json") << theme;
  Resources::SetFolder(folder / "");
  LoadTheme();
  const Asset<Sprite> face = Named("nextFace");
  ASSERT_TRUE(face);
  ExpectNear(At(*face, face->SizeOnCanvas() * 0.5f), {0, 1, 0, 1});
}

TEST_F(ThemeTest, BoxesFollowTheScreen) {
  LoadTheme();
  const Asset<Sprite> panel = Named("panel");
  const Vector2 size = panel->SizeOnCanvas();
  auto& image = Box("image", {{0, 0}, {300, 300}}).Add<Image>();
  image.SetSprite(panel);
  engine.Step(0.02f);
  const size_t before = image.Shape().Vertices.size();
  Screen::Set({2160, 3840});
  engine.Step(0.02f);
  // The sprite fetched before the change is the one painted anew, now at twice the scale; its size
  // may differ by the rounding to whole pixels.
  EXPECT_EQ(panel->PixelsPerUnit, 200);
  EXPECT_NEAR(panel->SizeOnCanvas().X, size.X, 1);
  EXPECT_EQ(image.Shape().Vertices.size(), before);
  Screen::Set({1080, 1920});
}

TEST_F(ThemeTest, FacesOfButtonsSinkUnderTheFinger) {
  UiObject& button = Box("button", {{100, 100}, {200, 200}});
  auto& control = button.Add<Button>();
  UiObject& front = UiObject::New("face", &button);
  auto& image = front.Add<Image>();
  image.TakesPointer = false;
  auto& face = front.Add<ButtonFace>();
  face.Button = &control;
  face.Depth = 12;
  face.Duration = 0.08f;
  face.OffSprite = MakeAsset<Sprite>();
  const auto depth = [&] { return -front.AnchoredPosition().Y; };

  Frames(2);
  Finger(TouchPhase::Began, {200, 200});
  Frames(2);
  // Two frames in, the face is on its way; five more bring it to its full depth.
  EXPECT_GT(depth(), 0);
  Frames(5);
  EXPECT_EQ(depth(), 12);
  Finger(TouchPhase::Ended, {200, 200});
  Frames(7);
  EXPECT_EQ(depth(), 0);

  control.SetInteractable(false);
  Frames(7);
  EXPECT_EQ(depth(), 12);
  EXPECT_EQ(image.Sprite(), face.OffSprite);
  control.SetInteractable(true);
  Frames(7);
  EXPECT_EQ(depth(), 0);
  // The image had no sprite when the face started, so none is what it gets back.
  EXPECT_FALSE(image.Sprite());
}

}  // namespace
}  // namespace client
