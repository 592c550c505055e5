/*
 * Checks which point of a sprite's texture an image shows at a given place. The fixture sets up an
 * object of 200 by 100 units around the origin, the tests change its image, and `UvAt` looks the
 * point up in the triangles of the resulting shape. Other tests compare the preferred sizes, and
 * the last one checks that pictures of inactive objects are read in advance.
 */
#include "engine/draw/image.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "base/test_folder.h"
#include "engine/device/picture.h"
#include "engine/draw/picture_reader.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

// At two pixels for each unit the texture takes 50 by 25 units, its left border 10 units and the
// other three 5 each.
Asset<Sprite> Panel() {
  auto sprite = MakeAsset<Sprite>();
  sprite->Texture = MakeTarget(100, 50);
  sprite->Border = {20, 10, 10, 10};
  sprite->PixelsPerUnit = 200;  // two for each unit of a canvas
  return sprite;
}

// Where the shape shows which point of its texture; {-1, -1} where it shows nothing.
Vector2 UvAt(const Mesh& mesh, Vector2 point) {
  for (size_t i = 0; i < mesh.Triangles.size(); i += 3) {
    const Vertex& a = mesh.Vertices[mesh.Triangles[i]];
    const Vertex& b = mesh.Vertices[mesh.Triangles[i + 1]];
    const Vertex& c = mesh.Vertices[mesh.Triangles[i + 2]];
    const Vector2 ab = (b.Position - a.Position).XY(), ac = (c.Position - a.Position).XY();
    const Vector2 way = point - a.Position.XY();
    // Twice the signed area. Dividing by it cancels the sign, so triangles of either winding are
    // found.
    const float area = ab.X * ac.Y - ab.Y * ac.X;
    const float toB = (way.X * ac.Y - way.Y * ac.X) / area;
    const float toC = (ab.X * way.Y - ab.Y * way.X) / area;
    if (toB < 0 || toC < 0 || toB + toC > 1) continue;
    return a.Uv + (b.Uv - a.Uv) * toB + (c.Uv - a.Uv) * toC;
  }
  return {-1, -1};
}

class ImageTest : public testing::Test {
 protected:
  // Members are made in the order written: the engine is there before the object, and the object
  // before its image.
  Engine engine;
  UiObject& object = UiObject::New("image");
  Image& image = object.Add<Image>();

  ImageTest() { object.SetSize({200, 100}); }  // around the origin

  void ExpectUv(Vector2 point, Vector2 uv) {
    const Vector2 found = UvAt(image.Shape(), point);
    EXPECT_NEAR(found.X, uv.X, 1e-4f) << "at " << point.X << ", " << point.Y;
    EXPECT_NEAR(found.Y, uv.Y, 1e-4f) << "at " << point.X << ", " << point.Y;
  }
};

TEST_F(ImageTest, BordersKeepTheirSize) {
  image.SetSprite(Panel());
  ExpectUv({-90.5f, 0.5f}, {0.19f, 0.5f + 0.5f / 90 * 0.6f});  // 9.5 units are 19 pixels
  // The middle stretches: 185 of the 200 units lie between the side borders and show 0.7 of the
  // texture. 4.5 units below the top are 9 of 50 pixels, hence 1 - 0.18.
  ExpectUv({0.5f, 45.5f}, {0.2f + 90.5f / 185 * 0.7f, 0.82f});
  ExpectUv({97.5f, -47.5f}, {0.95f, 0.1f});
  object.SetSize({7.5f, 100});  // half of what its borders need
  // The side borders shrink to 5 and 2.5 units, so 2.5 units from the left is the middle of the
  // left one. The height has room enough, and its borders stay.
  ExpectUv({-1.25f, -47.5f}, {0.1f, 0.1f});
}

TEST_F(ImageTest, FillsShowTheirPart) {
  image.SetSprite(Panel());
  // A fill to the right of 0.3 ends at -100 + 0.3 * 200 = -40, between the two points. Turning
  // fills start at the top: a quarter clockwise covers the upper right. 5 acts like 1.
  const struct {
    Fill How;
    float Amount;
    Vector2 Shown, Hidden;
  } cases[] = {
      {Fill::ToRight, 0.3f, {-41, 1}, {-39, 1}},
      {Fill::ToLeft, 0.3f, {41, 1}, {39, 1}},
      {Fill::ToTop, 0.9f, {1, 39}, {1, 41}},
      {Fill::ToBottom, 0.9f, {1, -39}, {1, -41}},
      {Fill::Clockwise, 0.25f, {50, 1}, {50, -1}},
      {Fill::Clockwise, 0.75f, {-50, -1}, {-50, 1}},
      {Fill::CounterClockwise, 0.25f, {-50, 1}, {-50, -1}},
      {Fill::CounterClockwise, 0.6f, {1, -49}, {50, 1}},
      {Fill::ToRight, 5, {99, 1}, {101, 1}},
      {Fill::ToRight, -1, {-101, 1}, {-99, 1}},
  };
  for (const auto& [how, amount, shown, hidden] : cases) {
    SCOPED_TRACE(base::NameOf(how) + " " + std::to_string(amount));
    image.SetFill(how);
    image.SetFillAmount(amount);
    // With an amount below zero, even the first point must show nothing.
    EXPECT_EQ(UvAt(image.Shape(), shown).X >= 0, amount > 0);
    EXPECT_EQ(UvAt(image.Shape(), hidden).X, -1);
  }
}

TEST_F(ImageTest, TakesTheSpritesSizeOrShape) {
  image.SetSprite(Panel());
  EXPECT_EQ(image.SizesAlong(0).Preferred, 50);
  EXPECT_EQ(image.SizesAlong(1).Preferred, 25);
  // Twice as wide as high, the picture becomes 100 by 50 here and ends 25 units above the middle.
  object.SetSize({100, 100});
  image.SetKeepsAspect(true);
  EXPECT_GE(UvAt(image.Shape(), {1, 24}).X, 0);
  EXPECT_EQ(UvAt(image.Shape(), {1, 26}).X, -1);
}

TEST_F(ImageTest, PicturesOfWhatIsHiddenCanBeReadAhead) {
  const base::TestFolder folder;
  const std::string path = folder / "hidden";
  const Texture drawn{.Width = 1, .Height = 1, .Pixels = {9, 8, 7, 255}};
  SavePicture(drawn, path + ".png");
  auto sprite = MakeAsset<Sprite>();
  sprite->Texture = Asset(ReadLater(path));
  TakePixels(*sprite->Texture);
  DropPixels(*sprite->Texture);  // from now on nobody reads it unasked
  image.SetSprite(sprite);
  object.SetActive(false);
  ReadPicturesAhead(object);
  // Without the file, the pixels can only come from what was read ahead.
  std::filesystem::remove(path + ".png");
  TakePixels(*sprite->Texture);
  EXPECT_EQ(sprite->Texture->Pixels, drawn.Pixels);
}

}  // namespace
}  // namespace engine
