#include "engine/device/window.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <SDL_image.h>

#ifdef __SANITIZE_ADDRESS__
#include <dlfcn.h>
#include <link.h>

#include <filesystem>
#endif

#include <algorithm>
#include <cmath>

#include "base/error.h"
#include "engine/device/screen.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;

[[noreturn]] void Fail(const std::string& what) {
  const std::string why = SDL_GetError();
  Window::Close();
  throw base::Error(what + ": " + why);
}

// The software renderer leaks a little when it is unloaded, and the leak checker could no longer
// tell whose that was. So it stays.
void KeepRendererLoaded() {
#ifdef __SANITIZE_ADDRESS__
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
  const float height = std::min(1920.0f, static_cast<float>(screen.h) * 0.9f);
  return {std::round(height * 9 / 16), std::round(height)};
}

void ReadSize() {
  int width, height;
  SDL_GL_GetDrawableSize(window, &width, &height);
  Screen::Set({static_cast<float>(width), static_cast<float>(height)});
}

void Take(const SDL_Event& event) {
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
          Engine::FocusChanged.Raise(true);
          break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
          Engine::FocusChanged.Raise(false);
          break;
        case SDL_WINDOWEVENT_MINIMIZED:
          Engine::PauseChanged.Raise(true);
          break;
        case SDL_WINDOWEVENT_RESTORED:
          Engine::PauseChanged.Raise(false);
          break;
      }
      break;
  }
}

const FrameHook input(Phase::Input, [] {
  SDL_Event event;
  while (window && SDL_PollEvent(&event)) Take(event);
});

const FrameHook present(Phase::Present, [] {
  if (window) SDL_GL_SwapWindow(window);
});

}  // namespace

void Window::Open(const WindowOptions& options) {
  if (window) throw base::Error(base::ErrorKind::InvalidOperation, "There is a window already");
  KeepRendererLoaded();
  if (options.IsHidden)
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
  else
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no screen to open a window on");

  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  const Vector2 size = options.Size == Vector2() ? SizeThatFits() : options.Size;
  window = SDL_CreateWindow(options.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                            static_cast<int>(size.X), static_cast<int>(size.Y),
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window) Fail("The window can't be opened");
  context = SDL_GL_CreateContext(window);
  if (!context) Fail("The window has no OpenGL ES 3.0");
  SDL_GL_SetSwapInterval(1);
  ReadSize();
}

void Window::Close() {
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  context = nullptr;
  window = nullptr;
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::IsOpen() { return window != nullptr; }

bool Window::IsFullScreen() {
  return window && (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP) != 0;
}

void Window::SetFullScreen(bool on) {
  if (window) SDL_SetWindowFullscreen(window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void Window::KeepAwake(bool on) {
  if (!window) return;
  if (on)
    SDL_DisableScreenSaver();
  else
    SDL_EnableScreenSaver();
}

Texture Window::Picture() {
  if (!window) throw base::Error(base::ErrorKind::InvalidOperation, "There is no window");
  Texture picture;
  SDL_GL_GetDrawableSize(window, &picture.Width, &picture.Height);
  picture.Pixels.resize(static_cast<size_t>(picture.Width) * static_cast<size_t>(picture.Height) *
                        4);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
  glPixelStorei(GL_PACK_ALIGNMENT, 4);
  glReadPixels(0, 0, picture.Width, picture.Height, GL_RGBA, GL_UNSIGNED_BYTE,
               picture.Pixels.data());
  // Nothing shines through a window, whatever drawing has left there.
  for (size_t i = 3; i < picture.Pixels.size(); i += 4) picture.Pixels[i] = 255;
  return picture;
}

void SavePicture(const Texture& picture, const std::string& file) {
  const size_t row = static_cast<size_t>(picture.Width) * 4;
  std::vector<uint8_t> pixels;  // files begin with the uppermost row
  pixels.reserve(picture.Pixels.size());
  for (auto from = picture.Pixels.end(); from != picture.Pixels.begin();) {
    from -= static_cast<std::ptrdiff_t>(row);
    pixels.insert(pixels.end(), from, from + static_cast<std::ptrdiff_t>(row));
  }
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), picture.Width, picture.Height, 32,
                                         static_cast<int>(row), SDL_PIXELFORMAT_RGBA32);
  const bool isSaved = surface && IMG_SavePNG(surface, file.c_str()) == 0;
  SDL_FreeSurface(surface);
  if (!isSaved) throw base::Error(file + " can't be written: " + SDL_GetError());
}

}  // namespace engine
