#include "engine/device/platform.h"

#include <SDL.h>
#include <emscripten.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <utility>
#include <vector>

#include "engine/data/preferences.h"
#include "engine/device/background.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/device/window_input.h"
#include "engine/time/engine.h"
#include "engine/ui/clipboard.h"
#include "engine/ui/hit.h"
#include "engine/ui/input.h"
#include "engine/ui/text_input.h"

// JavaScript; what is longer stands in files of its own.
// clang-format off

EM_JS_DEPS(platform, "$stringToNewUTF8,$UTF8ToString");

EM_JS(void, ShowKeyboard, (const char* text, int longest, float place), {
  Module.keyboard.show(UTF8ToString(text), longest, place);
});
EM_JS(void, HideKeyboard, (), { Module.keyboard.hide(); });
EM_JS(void, BeginBack, (), { Module.back.begin(); });
EM_JS(void, LeavePage, (), { Module.back.leave(); });
EM_JS(bool, AreFilesKept, (), { return Module.files.areKept(); });

// The page's own folder is like that of the program, and so is that of its version. Fonts lie in the first one:
// they are the same for all versions.
EM_JS(void, FetchBesidePage, (const char* name, int number), {
  const path = UTF8ToString(name), isFont = path.startsWith('assets/fonts/');
  fetch(isFont ? path : Module.locateFile(path))
      .then(answer => answer.ok ? answer.arrayBuffer() : Promise.reject(answer.status))
      .then(content => FS.writeFile(path, new Uint8Array(content)))
      .then(() => _OnFetched(number, true), () => _OnFetched(number, false));
});

// Sounds wait for the first touch, and stop while the page is hidden. It gets no frames then: one more has
// to tell the game.
EM_JS(void, WatchPage, (), {
  const sound = () => AL.currentCtx && AL.currentCtx.audioCtx;
  const hear = () => { if (!document.hidden && sound()) sound().resume(); };
  for (const touch of ['pointerup', 'touchend', 'keydown']) document.addEventListener(touch, hear, true);
  document.addEventListener('visibilitychange', () => {
    if (document.hidden && sound()) sound().suspend();
    hear();
    _OnPageSeen(document.hidden);
  });
});

// SDL takes a touch that a call or a gesture of the phone's own has ended for one that was lifted. Here that is
// heard first. The places are parts of the page, from its upper left corner.
EM_JS(void, WatchTouches, (), {
  document.addEventListener('touchcancel', event => {
    event.preventDefault = () => {};  // SDL would, and browsers complain of it in their log
    for (const touch of event.changedTouches)
      _OnTouchTaken(touch.identifier, touch.clientX / innerWidth, touch.clientY / innerHeight);
  }, true);
});

// Phones take the graphics card from pages that nobody sees, and mostly give it back. Where they don't, the
// page begins anew.
EM_JS(void, WatchCard, (), {
  let hasCard = true, seconds = 0;
  const take = has => {
    hasCard = has;
    _OnCardChanged(has);
  };
  Module.canvas.addEventListener('webglcontextrestored', () => take(true));
  Module.canvas.addEventListener('webglcontextlost', event => {
    event.preventDefault();  // else it never comes back
    take(false);
  });
  setInterval(() => {
    seconds = hasCard || document.hidden ? 0 : seconds + 1;
    if (seconds > 3) location.reload();
  }, 1000);
});

// A page reads the clipboard only while the player pastes. One that came by plain HTTP writes to it in the old way.
EM_JS(void, ListenToPastes, (), {
  document.addEventListener('paste', event => { Module.pasted = event.clipboardData.getData('text'); });
});
EM_JS(char*, ReadPaste, (), { return stringToNewUTF8(Module.pasted || ""); });
EM_JS(void, WriteToClipboard, (const char* text), {
  Module.pasted = UTF8ToString(text);
  if (navigator.clipboard) return void navigator.clipboard.writeText(Module.pasted).catch(() => {});
  document.addEventListener('copy', event => {
    event.clipboardData.setData('text/plain', Module.pasted);
    event.preventDefault();
  }, {once: true});
  document.execCommand('copy');
});

// In pixels; 0 to 3 are left, right, top and bottom.
EM_JS(double, CoveredSide, (int side), {
  if (window.Phone) return Phone.notch(side);
  let probe = Module.probe;
  if (!probe) {
    probe = Module.probe = document.createElement('div');
    probe.style = 'position: fixed; visibility: hidden';
    for (const name of ['Left', 'Right', 'Top', 'Bottom'])
      probe.style['padding' + name] = 'env(safe-area-inset-' + name.toLowerCase() + ')';
    document.body.append(probe);
  }
  const name = ['paddingLeft', 'paddingRight', 'paddingTop', 'paddingBottom'][side];
  return (parseFloat(getComputedStyle(probe)[name]) || 0) * devicePixelRatio;
});

EM_JS(bool, OpenFromPage, (const char* text), {
  const address = UTF8ToString(text);
  return window.Phone ? Phone.open(address) : !!window.open(address, '_blank');
});

// Browsers let go of it whenever the page is hidden.
EM_JS(void, KeepPageLit, (bool on), {
  if (window.Phone) return Phone.keepLit(on);
  if (!navigator.wakeLock) return;
  const light = () => navigator.wakeLock.request('screen').then(
      lock => Module.isLit ? Module.light = lock : lock.release(), () => {});
  if (Module.isLit === undefined)
    document.addEventListener('visibilitychange', () => Module.isLit && !document.hidden && light());
  Module.isLit = on;
  if (on) light();
  else if (Module.light) Module.light.release();
});

// clang-format on

namespace engine {
namespace {

std::function<bool()> shown;
bool hasCard = true;

// Whether some of the player's files were made or replaced since the last call: preferences are, and who plays.
bool HasNewFiles() {
  static std::filesystem::file_time_type last;
  std::error_code none;
  const auto now = std::filesystem::last_write_time(Preferences::ProfileFolder(), none);
  return std::exchange(last, now) != now;
}

void ShowFrame() {
  if (!shown || !hasCard) return;
  const bool isOver = !shown();
  if (isOver) {
    emscripten_cancel_main_loop();
    shown = nullptr;
  }
  // A page that is closed can't store anything any more. But to look through all files would take a tenth of
  // each frame, so what only grew waits a little.
  constexpr int rarely = 16;
  static int frames = 0;
  Preferences::Save();
  if (HasNewFiles() || isOver || ++frames % rarely == 0) KeepFiles({});
}

// Many screens ask for more pictures than are wanted. Two milliseconds early is in time: else those that ask for
// as many would miss one now and then.
void ShowFrameInTime() {
  static double next = 0;
  const double now = emscripten_get_now();
  if (now < next - 2) return;
  if (const int rate = Window::FrameRate(); rate > 0) next = std::max(next + 1000.0 / rate, now);
  ShowFrame();
}

std::vector<std::function<void(bool)>> fetching;

// --- The player's files

std::vector<std::function<void()>> waiting;  // for what isn't written yet
std::vector<std::function<void()>> writing;
bool isWriting = false;

void Write() {
  if (isWriting) return;
  std::swap(writing, waiting);
  isWriting = !AreFilesKept();
  if (isWriting) return;
  for (const auto& isKept : std::exchange(writing, {})) isKept();
}

}  // namespace

void KeepFiles(std::function<void()> whenKept) {
  if (whenKept) waiting.push_back(std::move(whenKept));
  Write();
}

}  // namespace engine

extern "C" {

EMSCRIPTEN_KEEPALIVE void OnFilesKept() {
  engine::isWriting = false;
  for (const auto& isKept : std::exchange(engine::writing, {})) isKept();
  engine::Write();
}

EMSCRIPTEN_KEEPALIVE void OnFetched(int number, bool hasCome) {
  engine::Engine::CallLater([=] { engine::fetching[static_cast<size_t>(number)](hasCome); });
}

EMSCRIPTEN_KEEPALIVE void OnPageSeen(bool isHidden) {
  engine::ShowFrame();
  if (!isHidden) return;
  engine::Preferences::Save();  // also where the card is gone, and no frame was shown
  engine::KeepFiles({});
}

EMSCRIPTEN_KEEPALIVE void OnTouchTaken(int finger, float x, float y) {
  using namespace engine;
  // First what SDL still holds of it. What it makes of this event comes later, and finds the finger gone.
  SDL_Event event;
  while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_FINGERDOWN, SDL_FINGERMOTION) > 0)
    FeedInput(event, 1);
  Input::MoveFinger(finger, TouchPhase::Cancelled,
                    Vector2(x, 1 - y) * Window::Size() - Window::ScreenPlace().Min);
}

EMSCRIPTEN_KEEPALIVE void OnCardChanged(bool has) {
  engine::hasCard = has;
  if (!has) engine::Engine::CardLost.Raise();
}

EMSCRIPTEN_KEEPALIVE void OnBrowserKey(int number) {
  using engine::Key;
  constexpr Key keys[] = {Key::Enter, Key::Escape, Key::ArrowLeft, Key::ArrowRight,
                          Key::Home,  Key::End,    Key::Delete};
  engine::Input::PressKey(keys[number]);
  engine::Input::ReleaseKey(keys[number]);
}

EMSCRIPTEN_KEEPALIVE void OnBrowserText(int erased, const char* typed) {
  for (; erased > 0; --erased) {
    engine::Input::PressKey(engine::Key::Backspace);
    engine::Input::ReleaseKey(engine::Key::Backspace);
  }
  if (*typed) engine::Input::Type(typed);
}
}

namespace engine {

const std::launch Background = std::launch::deferred;

void ShowFrames(std::function<bool()> frame) {
  shown = std::move(frame);
  BeginBack();
  WatchPage();
  WatchTouches();
  WatchCard();
  emscripten_set_main_loop(ShowFrameInTime, 0, false);
}

void FetchFile(const std::string& path, std::function<void(bool)> done) {
  fetching.push_back(std::move(done));
  FetchBesidePage(path.c_str(), static_cast<int>(fetching.size()) - 1);
}

void LeaveProgram() { LeavePage(); }

void CalmTerminal() {}

void WantText(bool on) {
  static Ref<Selectable> edited;
  Selectable* now = on ? Selectable::Selected() : nullptr;
  if (now == edited.Get()) return;
  if (edited && !now) HideKeyboard();
  edited = now;
  const auto* field = dynamic_cast<const TextInput*>(now);
  if (!field) return;
  const Vector2 place = PlaceOnScreen(field->Object()).value_or(Screen::Size() / 2);
  ShowKeyboard(field->Text().c_str(), field->MaximumLength,
               1 - (Window::ScreenPlace().Min.Y + place.Y) / Window::Size().Y);
}

void ConnectClipboard() {
  ListenToPastes();
  Clipboard::Connect(
      [] {
        const std::unique_ptr<char, decltype(&std::free)> text(ReadPaste(), std::free);
        return std::string(text.get());
      },
      [](const std::string& text) { WriteToClipboard(text.c_str()); });
}

void KeepScreenLit(bool on) { KeepPageLit(on); }

Insets CoveredByDevice() {
  const auto side = [](int number) { return static_cast<float>(CoveredSide(number)); };
  return {side(0), side(1), side(2), side(3)};
}

std::string HandToSystem(const std::string& address) {
  return OpenFromPage(address.c_str()) ? "" : "nothing here opens it";
}

}  // namespace engine
