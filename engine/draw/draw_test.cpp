// What reaches the screen, pixel by pixel. Without a display it is drawn all the same.
#include <gtest/gtest.h>

#include "base/test_folder.h"
#include "engine/device/picture.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/image.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/painter.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/picture_reader.h"
#include "engine/draw/shape.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/mask.h"

namespace engine {

// Draws what a test tells it to.
class Drawer : public Renderer {
 public:
  // Runs again in every frame that is drawn, so the variables and meshes a test captures by
  // reference must outlive its last Draw().
  std::function<void(DrawList&)> What;
  // Reaches far beyond the 40 by 40 units in view, so the bounds give no reason to leave it out,
  // whatever the test draws.
  Bounds WorldBounds() const override { return {{-100, -100, 0}, {100, 100, 0}}; }
  void Draw(const Camera&, DrawList& list) override { What(list); }

 private:
  friend FIELDS_OF(Drawer, Renderer)
};
REGISTER_TYPE(Drawer)

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

// One pixel at one pixel per unit makes the sprite one unit wide, so an object's scale is its size
// on the screen. Each call makes a texture of its own.
Asset<Sprite> Dot(Color color = White) {
  auto texture = MakeAsset<Texture>();
  texture->Width = texture->Height = 1;
  for (const float part : {color.R, color.G, color.B, color.A})
    texture->Pixels.push_back(static_cast<uint8_t>(part * 255));
  auto sprite = MakeAsset<Sprite>();
  sprite->Texture = texture;
  sprite->PixelsPerUnit = 1;
  return sprite;
}

// A window of 40 by 40, on which a unit of the world is a pixel. The origin is its middle.
class DrawTest : public testing::Test {
 protected:
  static constexpr int Size = 40;
  struct OpenWindow {
    OpenWindow() { Window::Open({.Size = {Size, Size}, .IsHidden = true}); }
    ~OpenWindow() { Window::Close(); }
  };
  // The order of these members matters: the engine needs the window's context, and the camera
  // needs the engine. They go in reverse, so the context is still there while the engine frees
  // what it kept on the card.
  OpenWindow window;
  Engine engine;
  Camera& camera = NewCamera();

  // Looks from z = -10 towards larger z, so a smaller z is nearer. The orthographic size is half
  // the height: 20 units up and 20 down fill the 40 pixels.
  static Camera& NewCamera() {
    Camera& made = SceneObject::New("camera").Add<Camera>();
    made.Object().SetPosition({0, 0, -10});
    made.Settings.IsOrthographic = true;
    made.Settings.OrthographicSize = Size / 2;
    return made;
  }

  // The dot is white, so the colour given here is what shows. The object sits at the centre of the
  // place, as its scale spreads it evenly to both sides.
  static SpriteRenderer& AddSprite(Rect place, Color color, float z = 0) {
    auto& sprite = SceneObject::New("sprite").Add<SpriteRenderer>();
    sprite.Object().SetPosition({place.Center(), z});
    sprite.Object().SetScale({place.Size, 1});
    sprite.SetSprite(Dot());
    sprite.SetColor(color);
    return sprite;
  }

  // Runs one whole frame and keeps its picture. At() and ExpectAt() look at the picture kept last,
  // so they need a Draw() after each change.
  static void Draw() {
    Engine::Step(0.01f);
    picture = Window::Picture();
  }

  // Rows count from the bottom, four bytes to a pixel. The point (5, 5) is column 25 in row 25, so
  // its bytes start at (25 * 40 + 25) * 4 = 4100. The alpha is given as 1 whatever the picture
  // holds.
  static Color At(float x, float y) {
    const auto pixel = [](float at) { return static_cast<size_t>(std::floor(at)) + Size / 2; };
    const uint8_t* parts = &picture.Pixels[(pixel(y) * Size + pixel(x)) * 4];
    return {static_cast<float>(parts[0]) / 255, static_cast<float>(parts[1]) / 255,
            static_cast<float>(parts[2]) / 255, 1};
  }
  static void ExpectAt(float x, float y, Color expected) {
    const Color difference = At(x, y) - expected;
    // About two and a half steps of 255. That leaves room for rounding, such as a half stored as
    // 127 or 128. Alpha isn't compared.
    constexpr float near = 0.01f;
    EXPECT_TRUE(std::abs(difference.R) < near && std::abs(difference.G) < near &&
                std::abs(difference.B) < near)
        << "at " << x << ", " << y << ": " << ToText(At(x, y)) << " instead of "
        << ToText(expected);
  }

 private:
  static inline Texture picture;
};

// Each step overrules the one before: with all else equal the later sprite wins, then the nearer
// one, then the higher order, then the higher layer, and last the camera's mask leaves one out
// altogether.
TEST_F(DrawTest, SortingDecidesWhatCoversWhat) {
  const Rect place{{-10, -10}, {20, 20}};
  SpriteRenderer& first = AddSprite(place, Red);
  SpriteRenderer& second = AddSprite(place, Green);
  Draw();
  ExpectAt(0, 0, Green);
  second.Object().SetPosition({0, 0, 1});  // farther away
  Draw();
  ExpectAt(0, 0, Red);
  second.SortingOrder = 1;
  Draw();
  ExpectAt(0, 0, Green);
  // The second still has the higher order, 1 against 0, so this shows that the layer is compared
  // first.
  first.SortingLayer = 1;
  Draw();
  ExpectAt(0, 0, Red);
  // This is the object's layer, which cameras choose by, and not the sorting layer. The mask has
  // every bit but number 3, so the first sprite disappears although it would be sorted on top.
  first.Object().Layer = 3;
  camera.Settings.LayerMask = ~(1u << 3);
  Draw();
  ExpectAt(0, 0, Green);
  ExpectAt(15, 15, Black);
}

TEST_F(DrawTest, ColoursMixByTheirAlphaOrAdd) {
  AddSprite({{-20, -20}, {40, 40}}, {0.5f, 0, 0, 1});
  AddSprite({{-20, 0}, {40, 10}}, {0, 1, 0, 0.5f}, -1);
  SpriteRenderer& light = AddSprite({{-20, -10}, {40, 10}}, {0.25f, 1, 0, 0.5f}, -1);
  light.Materials = {MakeAsset<Material>("additive")};
  Draw();
  ExpectAt(0, 15, {0.5f, 0, 0, 1});
  ExpectAt(0, 5, {0.25f, 0.5f, 0, 1});
  ExpectAt(0, -5, {0.625f, 0.5f, 0, 1});
}

TEST_F(DrawTest, MasksLimitWhatIsInThem) {
  Mesh wide, left, low, all;
  // Nearly transparent, and yet what is drawn in it must come out in full: a mask counts by its
  // shape and not by how strong its alpha is.
  wide.AddQuad({{-10, -10}, {20, 20}}, {}, White.WithAlpha(0.1f));
  left.AddQuad({{-20, -20}, {20, 40}}, {}, White);
  low.AddQuad({{-20, -20}, {40, 20}}, {}, White);
  all.AddQuad({{-20, -20}, {40, 40}}, {}, White);
  // A mask takes its shape from a mesh, which the command only points to. Its end needs no mesh:
  // it closes the mask begun last, inverted or not.
  const auto begin = [](DrawList& list, const Mesh& mesh, DrawCommand::Kind kind) {
    DrawCommand command;
    command.What = kind;
    command.Mesh = &mesh;
    list.Commands.push_back(command);
  };
  const auto end = [](DrawList& list, DrawCommand::Kind kind) {
    DrawCommand command;
    command.What = kind;
    list.Commands.push_back(command);
  };
  using Kind = DrawCommand::Kind;
  // Red is left where the wide square and the right half meet, and green only in the lower part of
  // that. The half white comes after two ends, so it fills the wide square again, also where the
  // inverted mask kept red out.
  SceneObject::New("drawer").Add<Drawer>().What = [&](DrawList& list) {
    begin(list, wide, Kind::BeginMask);
    begin(list, left, Kind::BeginInvertedMask);
    list.Draw(all, {}, nullptr, nullptr, Red);
    begin(list, low, Kind::BeginMask);
    list.Draw(all, {}, nullptr, nullptr, Green);
    end(list, Kind::EndMask);
    end(list, Kind::EndMask);
    list.Draw(all, {}, nullptr, nullptr, White.WithAlpha(0.5f));
    end(list, Kind::EndMask);
    // After them nothing is left of them.
    list.Draw(all, {}, nullptr, nullptr, {0, 0, 1, 0.5f});
  };
  Draw();
  // Half white and then half blue lie over each colour. Red becomes (1, 0.5, 0.5) and then (0.5,
  // 0.25, 0.75), which is a quarter of red plus the constant part.
  const auto seen = [](Color color) { return color * 0.25f + Color{0.25f, 0.25f, 0.75f, 0}; };
  ExpectAt(5, 5, seen(Red));
  ExpectAt(5, -5, seen(Green));
  ExpectAt(-5, 5, seen(Black));
  // Outside the wide mask only the last drawing arrives: half blue on black.
  ExpectAt(15, 5, {0, 0, 0.5f, 1});
  ExpectAt(-15, -15, {0, 0, 0.5f, 1});
}

// The letter itself stays hidden, so the green can only come from the fill, its child, seen
// through the stroke of the I. Beside the stroke it must stay black, as the letter's shape is the
// limit and not the text's rectangle.
TEST_F(DrawTest, TextsMayBeMasks) {
  UiObject& canvas = UiObject::New("canvas");
  canvas.Add<Canvas>().SetCamera(&camera);
  UiObject& text = UiObject::New("text", &canvas);
  text.SetSize({1080, 1080});
  text.Add<Label>().SetText("I");
  text.Find<Label>()->SetSize(1400);
  text.Add<Mask>().ShowsShape = false;
  UiObject& fill = UiObject::New("fill", &text);
  fill.Stretch();
  fill.Add<Image>().SetColor(Green);
  Draw();
  ExpectAt(0, 0, Green);
  ExpectAt(-10, 0, Black);
}

TEST_F(DrawTest, ClipsMayNestAndTurn) {
  Mesh all;
  all.AddQuad({{-20, -20}, {40, 40}}, {}, White);
  // Turned by 45 degrees, the square of 20 reaches 10 * 1.41 = 14.1 along the axes. So (-12, 0) is
  // inside although the unturned square ends at -10, and (-9, 9) is outside although that square
  // would hold it.
  Matrix turned = Matrix::Place({}, Quaternion::FromAngles({0, 0, 45}), One);
  const auto begin = [](DrawList& list, const Matrix& world, Rect rect) {
    DrawCommand command;
    command.What = DrawCommand::Kind::BeginClip;
    command.World = world;
    command.Clip = rect;
    list.Commands.push_back(command);
  };
  const auto end = [](DrawList& list) {
    list.Commands.emplace_back().What = DrawCommand::Kind::EndClip;
  };
  SceneObject::New("drawer").Add<Drawer>().What = [&](DrawList& list) {
    begin(list, {}, {{-20, -20}, {20, 40}});  // the left half
    list.Draw(all, {}, nullptr, nullptr, Red);
    begin(list, turned, {{-10, -10}, {20, 20}});  // a diamond
    list.Draw(all, {}, nullptr, nullptr, Green);
    end(list);
    // The diamond has ended by now, so only the left half still limits this strip: blue at (-9,
    // 17), nothing at (2, 17).
    begin(list, {}, {{-20, 15}, {40, 5}});  // the upper end
    list.Draw(all, {}, nullptr, nullptr, Blue);
    end(list);
    end(list);
  };
  Draw();
  ExpectAt(-2, 5, Green);
  ExpectAt(-12, 0, Green);
  ExpectAt(-9, 9, Red);
  ExpectAt(-9, 17, Blue);
  ExpectAt(2, 5, Black);
  ExpectAt(2, 17, Black);
}

// The filmed thing stands around (100, 100), out of the main camera's sight, so it reaches the
// screen only through the picture. Half white over red gives (1, 0.5, 0.5), just as if it stood
// there itself.
TEST_F(DrawTest, ACamerasPictureLooksLikeTheThingItself) {
  // Something half transparent, filmed onto a transparent ground, and shown on red.
  constexpr Color ghost{1, 1, 1, 0.5f};
  for (const int samples : {1, 4}) {
    SCOPED_TRACE(samples);
    SpriteRenderer& filmed = AddSprite({{95, 95}, {10, 10}}, ghost);
    Camera& other = NewCamera();
    other.Object().SetPosition({100, 100, -10});
    // Twenty units onto twenty pixels, and the sprite below shows them twenty units wide: one
    // pixel of the picture is one of the screen. The ghost covers the middle ten, so (8, 8) lies
    // beside it.
    other.Settings.OrthographicSize = 10;
    other.Settings.ClearColor = Clear;
    other.Settings.Target = MakeTarget(20, 20, samples);
    // A function of its own, so that the sprite asset and the other local references to the
    // picture are gone when it returns. The weak pointer watches what the card holds without
    // keeping it alive.
    const std::weak_ptr<void> onCard = [&] {
      SpriteRenderer& ground = AddSprite({{-20, -20}, {40, 40}}, Red);
      SpriteRenderer& screen = AddSprite({{-10, -10}, {20, 20}}, White, -1);
      auto shown = MakeAsset<Sprite>();
      shown->Texture = other.Settings.Target;
      shown->PixelsPerUnit = 20;
      screen.SetSprite(shown);
      Draw();
      ExpectAt(0, 0, {1, 0.5f, 0.5f, 1});
      ExpectAt(8, 8, Red);
      const Texture read = ReadBack(*other.Settings.Target);
      const auto middle = read.Pixels.begin() + (10 * 20 + 10) * 4;
      // The colour is still full white beside an alpha of a half. Were it already darkened by its
      // alpha, showing it would darken it a second time.
      EXPECT_EQ(std::vector<int>(middle, middle + 4), (std::vector{255, 255, 255, 128}));
      EXPECT_EQ(read.Pixels[3], 0);
      ground.Object().Destroy();
      screen.Object().Destroy();
      return std::weak_ptr<void>(other.Settings.Target->OnCard.Held);
    }();
    filmed.Object().Destroy();
    other.Object().Destroy();
    Engine::Step(0.01f);
    EXPECT_TRUE(onCard.expired()) << "is freed with its last reference";
  }
}

// Red is nearer than green, so a single camera would let it cover green. Green wins because the
// overlay draws after its camera, and red stays at (10, 10) because the overlay doesn't wipe what
// is there.
TEST_F(DrawTest, OverlaysDrawOverTheirCameraOnly) {
  camera.Settings.LayerMask = 1;
  AddSprite({{-20, -20}, {40, 40}}, Red, -5);
  AddSprite({{-5, -5}, {10, 10}}, Green, 5).Object().Layer = 1;
  Camera& overlay = NewCamera();
  overlay.Settings.LayerMask = 2;
  overlay.Settings.ClearColor = Clear;
  overlay.Settings.Depth = -1;  // has no say
  camera.Overlays = {overlay};
  Draw();
  ExpectAt(0, 0, Green);
  ExpectAt(10, 10, Red);
}

// The red ball is at depth 0, the blue band at 1 and the green ball at 2, so each must hide what
// comes after it, whatever order they are drawn in. A scale of 1 in depth keeps the balls flat
// enough not to reach the band.
TEST_F(DrawTest, SolidThingsHideWhatIsBehindThemAlsoMirrored) {
  const auto add = [](Vector3 at, Color color) {
    auto& ball = SceneObject::New("ball").Add<MeshRenderer>();
    ball.Object().SetPosition(at);
    ball.Object().SetScale({10, 10, 1});
    ball.Mesh = MakeAsset<Mesh>(Compose({std::make_shared<Sphere>()}));
    ball.Materials = {MakeAsset<Material>("surface")};
    ball.Materials[0]->SetColor(color);
    return &ball.Object();
  };
  add({0, 0, 0}, Red);
  // A negative scale on one axis reverses the way the triangles turn. If that weren't allowed for,
  // the ball would show its inner side or nothing.
  add({3, 0, 2}, Green)->SetScale({-10, 10, 1});
  AddSprite({{-20, -2}, {40, 4}}, Blue, 1);  // between them
  Draw();
  ExpectAt(0, 0, Red);
  ExpectAt(3, 0, Red);
  ExpectAt(7, 0, Blue);
  ExpectAt(6, 2.5f, Green);
  ExpectAt(-10, 0, Blue);
}

// Both squares lie at the same depth, so the one drawn later has to win. The second round swaps
// them: an order by address or by colour would pass one round and fail the other.
TEST_F(DrawTest, SolidThingsThatAreEquallyNearCoverEachOtherInOrder) {
  const Material surface("surface");
  const Color colors[] = {Red, Green};
  Mesh shapes[2];
  for (int i = 0; i < 2; ++i) shapes[i].AddQuad({{-10, -10}, {20, 20}}, {}, colors[i]);
  int last = 0;  // the answer must not depend on where they lie in memory
  SceneObject::New("drawer").Add<Drawer>().What = [&](DrawList& list) {
    list.Draw(shapes[1 - last], Matrix(), &surface);
    list.Draw(shapes[last], Matrix(), &surface);
  };
  for (last = 0; last < 2; ++last) {
    Draw();
    ExpectAt(0, 0, colors[last]);
  }
}

// Sixty textures and sixty texts fit into one call only if pictures and letters can be drawn
// together. Whatever splits them, such as a change of texture or shader between button and label,
// raises the figure.
TEST_F(DrawTest, ATypicalScreenTakesFewCalls) {
  UiObject& canvas = UiObject::New("canvas");
  canvas.Add<Canvas>().SetCamera(&camera);
  for (int i = 0; i < 60; ++i) {
    UiObject& button = UiObject::New("button", &canvas);
    const auto shade = static_cast<float>(i) / 60;
    button.Add<Image>().SetSprite(Dot({shade, 0, 1, 1}));  // each with its own texture
    UiObject::New("label", &button).Add<Label>().SetText("Play " + std::to_string(i));
  }
  Draw();
  EXPECT_EQ(DrawFigures::Last.Calls, 1);
}

TEST_F(DrawTest, FaultyShadersShowThePictureAsItIs) {
  SpriteRenderer& sprite = AddSprite({{-10, -10}, {20, 20}}, Green);
  // Has to start before the material is made, so that the message is caught whether it comes from
  // there or from drawing. The sprite must still appear, in its own colour.
  testing::internal::CaptureStderr();
  sprite.Materials = {MakeAsset<Material>("no/such")};
  Draw();
  EXPECT_NE(testing::internal::GetCapturedStderr().find("There is no shader \"no/such\""),
            std::string::npos);
  ExpectAt(0, 0, Green);
}

// Only one frame is drawn, so textures that a material merely names must be on the card before its
// first use and not one frame later.
TEST_F(DrawTest, AMaterialsTexturesAreThereInTheFirstPicture) {
  auto ground = MakeAsset<Material>("ui/background");
  ground->Set("_BackgroundTex", Dot(Red)->Texture);
  ground->Set("_PatternTex", Dot(Green)->Texture);
  AddSprite({{-10, -10}, {20, 20}}, White).Materials = {ground};
  Draw();
  ExpectAt(0, 0, Red);  // the pattern isn't shown
}

// The pixels change in place while the texture stays the same object, so MarkChanged() is what
// tells that the card's copy is out of date. Each round asks for another colour than the last, so
// an old copy can't pass.
TEST_F(DrawTest, ATextureMayChange) {
  SpriteRenderer& sprite = AddSprite({{-10, -10}, {20, 20}}, White);
  Texture& texture = *sprite.Sprite()->Texture;
  for (const char* shader : {"", "ui/scrolling"}) {  // on a page with others, and by itself
    sprite.Materials = {MakeAsset<Material>(shader)};
    for (const Color color : {Red, Green}) {
      texture.Pixels[0] = color == Red ? 255 : 0;
      texture.Pixels[1] = color == Green ? 255 : 0;
      texture.Pixels[2] = 0;
      texture.MarkChanged();
      Draw();
      ExpectAt(0, 0, color);
    }
  }
}

// Fills the screen from all kinds of sources: a large and a small picture from files, textures
// made in memory, and letters. After the loss the same picture must come back from them.
TEST_F(DrawTest, ALostCardIsFilledAnew) {
  const base::TestFolder folder;
  // By itself and on a page with others. Both leave the memory once the card has them.
  std::vector<Asset<Texture>> pictures;
  // One pixel more than a page takes, and one that fits easily.
  for (const int size : {LargestPicture + 1, 50}) {
    Texture drawn;
    drawn.Width = drawn.Height = size;
    // The number of the pixel makes its colour, so that a shifted or mixed up picture shows: pixel
    // 300 is (44, 1, 0, 255), as 300 = 256 + 44.
    for (int i = 0; i < size * size; ++i)
      for (const int part : {i, i >> 8, 0, 255}) drawn.Pixels.push_back(static_cast<uint8_t>(part));
    const std::string path = folder / std::to_string(size);
    SavePicture(drawn, path + ".png");
    pictures.emplace_back(ReadLater(path));
    auto sprite = MakeAsset<Sprite>();
    sprite->Texture = pictures.back();
    sprite->PixelsPerUnit = static_cast<float>(size);
    AddSprite({{-20, size == 50 ? -20.0f : 0.0f}, {20, 20}}, White).SetSprite(sprite);
  }
  AddSprite({{0, 0}, {20, 20}}, Green);
  SpriteRenderer& other = AddSprite({{0, -20}, {20, 20}}, White);
  other.SetSprite(Dot(Blue));
  other.Materials = {MakeAsset<Material>("ui/scrolling")};
  UiObject& canvas = UiObject::New("canvas");
  canvas.Add<Canvas>().SetCamera(&camera);
  UiObject::New("label", &canvas).Add<Label>().SetText("Play");

  Draw();
  const std::vector<uint8_t> before = Window::Picture().Pixels;
  ExpectAt(10, 10, Green);
  // Without pixels in memory the files are the only source left, so the folder has to last until
  // the end of the test.
  for (const auto& each : pictures) EXPECT_EQ(each->Pixels.capacity(), 0) << each->Width;
  // Raised before the window closes, as what was kept belongs to the old context and means nothing
  // in the new one. The engine and its scene live on through the change.
  Engine::CardLost.Raise();
  Window::Close();
  Window::Open({.Size = {Size, Size}, .IsHidden = true});
  Draw();
  EXPECT_EQ(Window::Picture().Pixels, before);
}

}  // namespace
}  // namespace engine
