// The window that the program is seen in and played through. It brings an OpenGL ES 3.0 context,
// with depth and stencil, that stays current on the main thread until the window is closed.
//
//   Window::Open({.Title = "Glimmora"});          // in the shape of a phone, as high as fits
//   Window::Open({.Size = {1080, 2400}, .IsHidden = true});      // needs no display, draws the same
//   ... Engine engine; Engine::Step(...) ...      // frames take its input and show their picture
//   Window::Close();
//
// It stands outside the engine: open it before, close it after. Engines without a window run too,
// they only draw nothing.
#pragma once

#include <limits>
#include <string>

#include "engine/draw/texture.h"
#include "engine/math/color.h"
#include "engine/math/rect.h"

namespace engine {

// Which shapes the program's picture may have, as width to height. In a window of another shape it stands
// in the middle, and the screen (screen.h) is that part alone.
struct PictureShape {
  float Narrowest = 0;
  float Widest = std::numeric_limits<float>::infinity();
  Color Beside = Black;  // the rest of the window
};

struct WindowOptions {
  std::string Title = {};
  Vector2 Size = {};  // in pixels; {} lets the screen decide
  bool IsHidden = false;
  PictureShape Shape = {};
  std::string WithoutDisplay = {};  // what to say there
};

class Window {
 public:
  // An Error where there is no display, or no OpenGL ES 3.0.
  static void Open(const WindowOptions& options);
  static void Close();
  static bool IsOpen();
  static bool IsHidden();

  // In pixels; and where the screen stands in there.
  static Vector2 Size();
  static Rect ScreenPlace();
  static Color Beside();

  // Frames a second, at most; as many as the screen shows for 0. Hidden windows don't wait.
  static void SetFrameRate(int rate);
  static int FrameRate();  // less than that while nobody sees the window

  // Whether the screen stays lit while nobody touches it.
  static void KeepAwake(bool on);

  // Whether somebody will look at the next picture of a hidden window. Without a graphics card
  // drawing takes its time, and most frames of a script are only waited for: draw/ may leave the
  // screen out of them, but not what cameras draw into pictures of their own.
  static bool IsWatched();
  static void SetWatched(bool is);
  // What has been drawn so far in this frame, or in the last one, in the whole window.
  static Texture Picture();
};

}  // namespace engine
