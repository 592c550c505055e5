#include "engine/device/window.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include "base/error.h"
#include "engine/device/screen.h"
#include "engine/test_folder.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

TEST(Window, DrawsWithoutADisplayAndSavesWhatItShows) {
  Window::Open({.Size = {30, 50}, .IsHidden = true});
  EXPECT_EQ(Screen::Size(), Vector2(30, 50));
  Engine engine;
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
  Engine::Step(0.1f);
  isDrawing = false;

  const TestFolder folder;
  SavePicture(Window::Picture(), folder / "shot.png");
  const auto shot = LoadResource(base::Of<Texture>(), folder / "shot");
  Window::Close();
  ASSERT_TRUE(shot);
  EXPECT_EQ(shot->Width, 30);
  EXPECT_EQ(shot->Height, 50);
  const auto pixel = [&](size_t x, size_t y) {
    const uint8_t* at = &shot->Pixels[(y * 30 + x) * 4];
    return std::vector<int>(at, at + 4);
  };
  EXPECT_EQ(pixel(0, 0), (std::vector{255, 0, 0, 255}));
  EXPECT_EQ(pixel(29, 49), (std::vector{0, 0, 255, 255}));
}

TEST(Window, SaysWhyAPictureCantBeSaved) {
  Texture dot;
  dot.Width = dot.Height = 1;
  dot.Pixels = {0, 0, 0, 255};
  EXPECT_THROW(SavePicture(dot, "/nowhere/shot.png"), base::Error);
}

}  // namespace
}  // namespace engine
