/*
 * Opens hidden windows, steps an engine and compares what comes out: the picture's bytes, the
 * touches and keys that arrive, and where the screen stands in the window. Input is pushed into
 * SDL's own queue, so it takes the way through window_input.cpp as real events do. Engine::Step
 * has to come between pushing and checking, because it is what takes the events and draws.
 */
#include "engine/device/window.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "base/error.h"
#include "base/test_folder.h"
#include "engine/device/picture.h"
#include "engine/device/screen.h"
#include "engine/draw/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"
#include "engine/ui/input.h"

namespace engine {
namespace {

TEST(Window, DrawsWithoutADisplayAndSavesWhatItShows) {
  Window::Open({.Size = {30, 50}, .IsHidden = true});
  EXPECT_EQ(Screen::Size(), Vector2(30, 50));
  Engine engine;
  // The hook is static and stays registered after this test, so this flag keeps it from painting
  // over the frames of later ones.
  static bool isDrawing;
  isDrawing = true;
  static const FrameHook draw(Phase::Draw, [] {
    if (!isDrawing) return;
    glClearColor(0, 0, 1, 0.5f);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
    glScissor(0, 0, 30, 10);  // the lower end
    glClearColor(1, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
  });
  // Runs the Draw phase once, and with it the hook above.
  Engine::Step(0.1f);
  isDrawing = false;

  const base::TestFolder folder;
  SavePicture(Window::Picture(), folder / "shot.png");
  Window::Close();
  std::ifstream file(folder / "shot.png", std::ios::binary);
  const std::string bytes{std::istreambuf_iterator<char>(file), {}};
  const auto shot = ReadPicture(bytes);
  ASSERT_TRUE(shot);
  EXPECT_EQ(shot->Width, 30);
  EXPECT_EQ(shot->Height, 50);
  // Four bytes a pixel, row after row: (29, 49) is pixel 49 * 30 + 29 = 1499, the last of 1500.
  const auto pixel = [&](size_t x, size_t y) {
    const uint8_t* at = &shot->Pixels[(y * 30 + x) * 4];
    return std::vector<int>(at, at + 4);
  };
  // The first row is the lowest one, where the scissor left red. The blue was cleared with half
  // alpha, yet the picture is expected to be opaque.
  EXPECT_EQ(pixel(0, 0), (std::vector{255, 0, 0, 255}));
  EXPECT_EQ(pixel(29, 49), (std::vector{0, 0, 255, 255}));
}

// SDL's own events, as a real window brings them.
TEST(Window, FeedsInputInPixelsFromBelow) {
  Window::Open({.Size = {100, 200}, .IsHidden = true});
  {
    // The block ends the engine before the window is closed.
    Engine engine;
    const auto push = [](uint32_t type, const auto& change) {
      SDL_Event event{};
      event.type = type;
      change(event);
      SDL_PushEvent(&event);
    };
    push(SDL_MOUSEBUTTONDOWN, [](SDL_Event& event) {
      event.button.button = SDL_BUTTON_LEFT;
      event.button.x = 10;
      event.button.y = 20;
    });
    push(SDL_FINGERDOWN, [](SDL_Event& event) {
      event.tfinger.fingerId = 77;
      event.tfinger.x = 0.5f;
      event.tfinger.y = 0.25f;
    });
    push(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.sym = SDLK_AC_BACK; });
    push(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.sym = SDLK_c; });
    Engine::Step(0.02f);
    // The pressed mouse counts as a touch but not as a finger, hence two touches and one finger.
    ASSERT_EQ(Input::Touches().size(), 2);
    // The mouse's y of 20 from above is 200 - 20 = 180 from below. The finger's fractions give
    // (50, 50) from above, so (50, 150).
    EXPECT_EQ(Input::Touches()[0].Position, Vector2(10, 180));
    EXPECT_EQ(Input::Touches()[1].Position, Vector2(50, 150));
    EXPECT_EQ(Input::FingerCount(), 1);
    EXPECT_TRUE(Input::WentDown(Key::Escape) && Input::WentDown(Key::C));

    std::string notices;
    const Subscription focus =
        Engine::FocusChanged.Add([&](bool has) { notices += has ? "focus " : "no focus "; });
    const Subscription pause =
        Engine::PauseChanged.Add([&](bool is) { notices += is ? "pause " : "no pause "; });
    // The second RESTORED comes without a pause before it and must not bring another notice.
    for (const int kind :
         {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED,
          SDL_WINDOWEVENT_RESTORED,  // of a maximised window
          SDL_WINDOWEVENT_FOCUS_GAINED})
      push(SDL_WINDOWEVENT,
           [&](SDL_Event& event) { event.window.event = static_cast<uint8_t>(kind); });
    push(SDL_QUIT, [](SDL_Event&) {});
    Engine::Step(0.02f);
    EXPECT_EQ(notices, "no focus pause no pause focus ");
    EXPECT_TRUE(Engine::IsQuitting());
    // Both functions hold a reference to the local notices, so they have to go before it does.
    Engine::FocusChanged.Remove(focus);
    Engine::PauseChanged.Remove(pause);
  }
  Window::Close();
}

// The screen is the middle part; input and pictures agree on it.
TEST(Window, KeepsThePictureInShape) {
  struct Case {
    Vector2 Window;
    Rect Screen;
  };
  // The first shape, 90 / 160 = 0.56, lies within the limits and fills the window. The second is
  // too wide: 160 * 0.75 = 120 remain, with (400 - 120) / 2 = 140 on each side. The third is too
  // narrow: 90 * 22 / 9 = 220 remain, with 100 above and below.
  const Case cases[] = {{{90, 160}, {{0, 0}, {90, 160}}},
                        {{400, 160}, {{140, 0}, {120, 160}}},
                        {{90, 420}, {{0, 100}, {90, 220}}}};
  for (const Case& one : cases) {
    SCOPED_TRACE(one.Window.X);
    Window::Open({.Size = one.Window,
                  .IsHidden = true,
                  .Shape = {.Narrowest = 9 / 22.0f, .Widest = 0.75f, .Beside = {0, 0, 1, 1}}});
    {
      Engine engine;
      SceneObject& eye = SceneObject::New("eye");
      eye.Add<Camera>().Settings.ClearColor = {1, 0, 0, 1};
      SDL_Event finger{};
      finger.type = SDL_FINGERDOWN;
      // The middle of the window is the middle of the screen too, whatever is left beside it.
      finger.tfinger.x = finger.tfinger.y = 0.5f;
      SDL_PushEvent(&finger);
      Engine::Step(0.02f);
      EXPECT_EQ(Screen::Size(), one.Screen.Size);
      ASSERT_EQ(Input::Touches().size(), 1);
      EXPECT_EQ(Input::Touches()[0].Position, one.Screen.Size / 2);

      const Texture picture = Window::Picture();
      // Looks at the red byte alone: the camera clears to red, and the rest of the window is blue.
      const auto redAt = [&](Vector2 point) {
        return picture.Pixels[(static_cast<size_t>(point.Y) * static_cast<size_t>(picture.Width) +
                               static_cast<size_t>(point.X)) *
                              4] == 255;
      };
      // Max lies just outside, so the last pixel is one less both ways.
      EXPECT_TRUE(redAt(one.Screen.Min) && redAt(one.Screen.Max() - Vector2{1, 1}));
      EXPECT_EQ(redAt({0, 0}), one.Screen.Min == Vector2());
    }
    Window::Close();
  }
  // Sets a fixed size again, so that later tests don't inherit that of the last window.
  Screen::Set({1080, 1920});
}

TEST(Picture, IsNoneOfWhatIsntOne) {
  EXPECT_FALSE(ReadPicture(""));
  EXPECT_FALSE(ReadPicture("<html>Not found</html>"));
}

// The picture itself is in order, so it is the folder that makes saving fail.
TEST(Picture, SaysWhyItCantBeSaved) {
  Texture dot;
  dot.Width = dot.Height = 1;
  dot.Pixels = {0, 0, 0, 255};
  EXPECT_THROW(SavePicture(dot, "/nowhere/shot.png"), base::Error);
}

}  // namespace
}  // namespace engine
