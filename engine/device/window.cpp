/*
 * Keeps the program's one window with its OpenGL ES context, and tells the rest of the engine
 * about its size, events and state. Window::Open chooses SDL's video driver, makes window and
 * context and reads the size; from then on one frame hook hands SDL's events to Take and another
 * shows the finished picture. ReadSize fits the screen into the window and passes size and safe
 * area to Screen. All of this is global state, so a second Open is refused until Close has cleared
 * the first window.
 */
#include "engine/device/window.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#ifdef __SANITIZE_ADDRESS__
#include <dlfcn.h>
#include <link.h>

#include <filesystem>
#endif

#include <algorithm>
#include <cmath>
#include <string_view>
#include <utility>

#include "base/error.h"
#include "engine/device/platform.h"
#include "engine/device/screen.h"
#include "engine/device/window_input.h"
#include "engine/time/engine.h"
#include "engine/ui/clipboard.h"
#include "engine/ui/input.h"

namespace engine {
namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
// Says that the window was opened for nobody to see, by the options. One that the player has
// minimised is a matter for IsOutOfSight.
bool isHidden = false;
bool isWatched = true;
int frameRate = 60;
PictureShape shape;
Vector2 windowSize;
Rect screenPlace;

[[noreturn]] void Fail(const std::string& what) {
  // Read before Close, whose own calls to SDL could replace the message.
  const std::string why = SDL_GetError();
  Window::Close();
  throw base::Error(what + ": " + why);
}

// The software renderer leaks a little when it is unloaded, and the leak checker could no longer
// tell whose that was. So it stays.
void KeepRendererLoaded() {
#ifdef __SANITIZE_ADDRESS__
  // NODELETE keeps a library in memory even after its last user closes it. The driver is looked
  // for beside the library that was really loaded, wherever that is.
  link_map* map = nullptr;
  void* egl = dlopen("libEGL_mesa.so.0", RTLD_NOW | RTLD_NODELETE);
  if (!egl || dlinfo(egl, RTLD_DI_LINKMAP, &map) != 0) return;
  const auto folder = std::filesystem::path(map->l_name).parent_path();
  dlopen((folder / "dri/swrast_dri.so").c_str(), RTLD_NOW | RTLD_NODELETE);
#endif
}

// A phone's shape, in nine tenths of the screen's height.
Vector2 SizeThatFits() {
  SDL_Rect screen;
  if (SDL_GetDisplayUsableBounds(0, &screen) != 0) return {540, 960};
  // On a usable height of 1080 this gives 972, and a width of 547. Without an answer from SDL it
  // is 540 by 960.
  const float height = std::min(1920.0f, static_cast<float>(screen.h) * 0.9f);
  return {std::round(height * 9 / 16), std::round(height)};
}

bool IsOutOfSight() {
  return (SDL_GetWindowFlags(window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) != 0;
}

// The size is in SDL's points. With high density the drawable has more pixels, so its size is
// asked for separately.
SDL_Window* NewWindow(const std::string& title, Vector2 size) {
  return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                          static_cast<int>(size.X), static_cast<int>(size.Y),
                          SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

// The largest part in the middle that has one of the shapes.
Rect PlaceIn(Vector2 all) {
  // With a Widest of 0.75, a window of 1600 by 900 gets a screen 675 wide. Of the 925 left over,
  // half is rounded down, so it begins at 462, on a whole pixel.
  Vector2 size = all;
  if (all.X > all.Y * shape.Widest) size.X = std::round(all.Y * shape.Widest);
  if (all.X < all.Y * shape.Narrowest) size.Y = std::round(all.X / shape.Narrowest);
  const Vector2 rest = all - size;
  return {{std::floor(rest.X / 2), std::floor(rest.Y / 2)}, size};
}

void ReadSize() {
  int width, height;
  SDL_GL_GetDrawableSize(window, &width, &height);
  windowSize = {static_cast<float>(width), static_cast<float>(height)};
  screenPlace = PlaceIn(windowSize);
  // Of what is covered, the part that stands on the screen.
  const Rect safe = Inset({{}, windowSize}, CoveredByDevice());
  // Moves the safe part from the window's coordinates to the screen's. If the screen begins at
  // 100, a cover of 60 on the left gives -40 and so counts as 0, while one of 130 leaves 30.
  const Vector2 low = safe.Min - screenPlace.Min, high = safe.Max() - screenPlace.Min;
  const Insets covered{std::max(0.0f, low.X), std::max(0.0f, screenPlace.Size.X - high.X),
                       std::max(0.0f, screenPlace.Size.Y - high.Y), std::max(0.0f, low.Y)};
  Screen::Set(screenPlace.Size, Inset({{}, screenPlace.Size}, covered));
}

// A window that was maximised is "restored" too, and had never been away.
void SetPaused(bool is) {
  // Minimising and hiding may both be told for one absence; only a change is passed on.
  static bool isPaused = false;
  if (std::exchange(isPaused, is) != is) Engine::PauseChanged.Raise(is);
}

void Take(const SDL_Event& event) {
  int points, pixels;
  SDL_GetWindowSize(window, &points, nullptr);
  SDL_GL_GetDrawableSize(window, &pixels, nullptr);
  // The factor turns points into pixels: 1080 pixels on 540 points make it 2. Input is measured in
  // pixels like the screen.
  FeedInput(event, static_cast<float>(pixels) / static_cast<float>(points));
  switch (event.type) {
    case SDL_QUIT:
      Engine::Quit();
      break;
    case SDL_APP_LOWMEMORY:
      Engine::MemoryIsLow.Raise();
      break;
    case SDL_WINDOWEVENT:
      switch (event.window.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
          ReadSize();
          break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
          Engine::SetFocus(true);
          break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
          Engine::SetFocus(false);
          break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
          SetPaused(true);
          break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
          SetPaused(false);
          break;
      }
      break;
  }
}

const FrameHook input(Phase::Input, [] {
  // The hooks are there with or without a window, so a run without one passes through here too.
  if (!window) return;
  WantText(Input::IsTextWanted());
  SDL_Event event;
  while (SDL_PollEvent(&event)) Take(event);
});

// The program still has things to put away. The player needn't watch that.
const Subscription quitting = Engine::Quitting.Add([] {
  if (window && !isHidden) SDL_HideWindow(window);
});

const FrameHook present(Phase::Present, [] {
  if (!window) return;
  SDL_GL_SwapWindow(window);
});

}  // namespace

void Window::Open(const WindowOptions& options) {
  if (window) throw base::Error(base::ErrorKind::InvalidOperation, "There is a window already");
  KeepRendererLoaded();
  isHidden = options.IsHidden;
  shape = options.Shape;
  // Must come before SDL_InitSubSystem, which picks the driver. The override wins over the
  // environment; the reset keeps a later visible window from inheriting the driver of a hidden
  // one.
  if (options.IsHidden)
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
  else
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is no mouse as well
  const bool hasVideo = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
  // Without a display SDL takes a driver that draws for nobody.
  if (!options.IsHidden &&
      (!hasVideo || std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")) {
    // No window has been made yet, so only the video system has to be put back before the error
    // leaves.
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw base::Error("There is no display here. " + options.WithoutDisplay);
  }
  if (!hasVideo) Fail("There is no screen to open a window on");

  // SDL applies these to windows and contexts made afterwards, so they come before NewWindow.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  const Vector2 size = options.Size == Vector2() ? SizeThatFits() : options.Size;
  // With smooth edges, where the card has them. Without a display they only seem to be there; then
  // draw/ makes its own.
  for (const int samples : options.IsHidden ? std::vector{0} : std::vector{4, 0}) {
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
    // Smooth edges belong to the window's pixel format, so a second try needs a new window and not
    // just a new context. A visible window is tried with 4 samples first, then with none.
    if (window) SDL_DestroyWindow(window);
    window = NewWindow(options.Title, size);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (context) break;
  }
  if (!window) Fail("The window can't be opened");
  if (!context) Fail("The window has no OpenGL ES 3.0");
  SDL_GL_SetSwapInterval(1);
  // Screen must be right before the first size event, since scenes may be laid out earlier.
  ReadSize();
  ConnectClipboard();
}

// Also called by Fail, when window or context may be missing, so each is checked. The context goes
// before the window it was made for.
void Window::Close() {
  Clipboard::Connect({}, {});
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  context = nullptr;
  window = nullptr;
  // SetWatched does nothing for a visible window, so a false left by a hidden one would stay for
  // good.
  isWatched = true;
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::IsOpen() { return window != nullptr; }
bool Window::IsHidden() { return window && isHidden; }

bool Window::IsWatched() { return isWatched; }

void Window::SetWatched(bool is) {
  if (isHidden) isWatched = is;
}

void Window::SetFrameRate(int rate) { frameRate = rate; }
// A minimised window gets by with 30 frames a second; the chosen rate is kept for its return.
int Window::FrameRate() { return window && IsOutOfSight() ? 30 : frameRate; }

Vector2 Window::Size() { return windowSize; }
Rect Window::ScreenPlace() { return screenPlace; }
Color Window::Beside() { return shape.Beside; }

void Window::KeepAwake(bool on) {
  if (window) KeepScreenLit(on);
}

// Reads what has been drawn so far, so it belongs after drawing and before the swap, which leaves
// the buffer's content undefined. OpenGL delivers the lowest row first.
Texture Window::Picture() {
  if (!window) throw base::Error(base::ErrorKind::InvalidOperation, "There is no window");
  Texture picture;
  SDL_GL_GetDrawableSize(window, &picture.Width, &picture.Height);
  picture.Pixels.resize(static_cast<size_t>(picture.Width) * static_cast<size_t>(picture.Height) *
                        4);
  // Drawing may have left another framebuffer bound; 0 is the window's own.
  glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
  // A row of four-byte pixels is a multiple of 4 long, so no padding gets between rows and the
  // size reserved above is exact.
  glPixelStorei(GL_PACK_ALIGNMENT, 4);
  glReadPixels(0, 0, picture.Width, picture.Height, GL_RGBA, GL_UNSIGNED_BYTE,
               picture.Pixels.data());
  // Nothing shines through a window, whatever drawing has left there.
  for (size_t i = 3; i < picture.Pixels.size(); i += 4) picture.Pixels[i] = 255;
  return picture;
}

}  // namespace engine
