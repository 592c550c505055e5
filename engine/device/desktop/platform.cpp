#include "engine/device/platform.h"

#include <SDL.h>
#include <dlfcn.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <thread>

#include "base/log.h"
#include "engine/device/background.h"
#include "engine/device/window.h"
#include "engine/time/engine.h"
#include "engine/ui/clipboard.h"

namespace engine {
namespace {

// Showing the picture waits for the screen. That is too short on a fast screen, and nothing at all
// while the window is out of sight.
void WaitForNextFrame() {
  using Clock = std::chrono::steady_clock;
  static Clock::time_point next;
  const int rate = Window::FrameRate();
  if (rate <= 0) return;
  const auto now = Clock::now();
  next = std::max(next + std::chrono::nanoseconds(1'000'000'000 / rate), now);
  // Two milliseconds early: else the screen's next picture would be missed now and then.
  std::this_thread::sleep_until(next - std::chrono::milliseconds(2));
}

std::string ReadClipboard() {
  char* text = SDL_GetClipboardText();
  const std::string copy = text;
  SDL_free(text);
  return copy;
}

// Where there is no sound card, ALSA says so in a dozen lines. OpenAL loads it, where it is there.
void IgnoreAlsa(const char*, int, const char*, int, const char*, ...) {}

}  // namespace

const std::launch Background = std::launch::async;

void ShowFrames(std::function<bool()> frame) {
  while (frame()) WaitForNextFrame();
}

void CalmTerminal() {
  base::Log::ShowTroubleAlone();
  void* alsa = dlopen("libasound.so.2", RTLD_NOW | RTLD_NODELETE);
  void* setHandler = alsa ? dlsym(alsa, "snd_lib_error_set_handler") : nullptr;
  if (setHandler) reinterpret_cast<int (*)(decltype(&IgnoreAlsa))>(setHandler)(IgnoreAlsa);
}

void WantText(bool on) {
  if (on != static_cast<bool>(SDL_IsTextInputActive()))
    on ? SDL_StartTextInput() : SDL_StopTextInput();
}

void KeepFiles(std::function<void()> whenKept) { whenKept(); }

void FetchFile(const std::string& path, std::function<void(bool)> done) {
  Engine::CallLater([=] { done(std::filesystem::exists(path)); });
}

void LeaveProgram() {}

void ConnectClipboard() {
  Clipboard::Connect(ReadClipboard,
                     [](const std::string& text) { SDL_SetClipboardText(text.c_str()); });
}

void KeepScreenLit(bool on) { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

Insets CoveredByDevice() { return {}; }

// SDL gives it to the system's own program as one argument, without a shell.
std::string HandToSystem(const std::string& address) {
  return SDL_OpenURL(address.c_str()) == 0 ? "" : SDL_GetError();
}

}  // namespace engine
