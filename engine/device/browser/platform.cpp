#include "engine/device/platform.h"

#include <emscripten.h>

#include <cstdlib>
#include <memory>
#include <utility>

#include "engine/device/background.h"
#include "engine/ui/clipboard.h"
#include "engine/ui/input.h"

// clang-format off: this is JavaScript.

// The page's own text field is where a phone's keyboard writes: a canvas has none. Nobody sees it. One
// blank always stands in it, so that there is something to delete.
EM_JS(void, WantTextInPage, (bool on), {
  let field = Module.field;
  if (!field) {
    if (!on) return;
    field = Module.field = document.createElement('input');
    field.value = ' ';
    field.autocomplete = 'off';
    field.autocapitalize = 'off';
    field.spellcheck = false;
    field.style = 'position: fixed; left: 0; bottom: 0; width: 1px; height: 1px; border: 0; opacity: 0; font-size: 16px';
    document.body.append(field);
    const take = () => {
      const typed = field.value.startsWith(' ') ? field.value.slice(1) : field.value;
      if (field.value == "") _OnBrowserKey(0);
      if (typed != "") {
        const text = stringToNewUTF8(typed);
        _OnBrowserText(text);
        _free(text);
      }
      field.value = ' ';
    };
    field.addEventListener('input', event => event.isComposing || take());
    field.addEventListener('compositionend', take);
    const keys = ['Backspace', 'Enter', 'Escape', 'ArrowLeft', 'ArrowRight', 'Home', 'End', 'Delete'];
    field.addEventListener('keydown', event => {
      const number = keys.indexOf(event.key);
      if (number < 1 || event.isComposing) return;
      _OnBrowserKey(number);
      event.preventDefault();
    });
    // What is typed here must not come by the canvas as well.
    for (const kind of ['keydown', 'keyup', 'keypress'])
      field.addEventListener(kind, event => event.stopPropagation());
  }
  if (on) field.focus({preventScroll: true});
  else field.blur();
});

// A page reads the clipboard only while the player pastes.
EM_JS(void, ListenToPastes, (), {
  document.addEventListener('paste', event => { Module.pasted = event.clipboardData.getData('text'); });
});
EM_JS(char*, ReadPaste, (), { return stringToNewUTF8(Module.pasted || ""); });
EM_JS(void, WriteToClipboard, (const char* text), {
  Module.pasted = UTF8ToString(text);
  if (navigator.clipboard) navigator.clipboard.writeText(Module.pasted).catch(() => {});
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

// clang-format on

extern "C" {

EMSCRIPTEN_KEEPALIVE void OnBrowserText(const char* text) { engine::Input::Type(text); }

EMSCRIPTEN_KEEPALIVE void OnBrowserKey(int number) {
  using engine::Key;
  constexpr Key keys[] = {Key::Backspace,  Key::Enter, Key::Escape, Key::ArrowLeft,
                          Key::ArrowRight, Key::Home,  Key::End,    Key::Delete};
  engine::Input::PressKey(keys[number]);
  engine::Input::ReleaseKey(keys[number]);
}
}

namespace engine {
namespace {

std::function<bool()> shown;

void ShowFrame() {
  if (shown()) return;
  emscripten_cancel_main_loop();
  shown = nullptr;
}

}  // namespace

const std::launch Background = std::launch::deferred;

void ShowFrames(std::function<bool()> frame) {
  shown = std::move(frame);
  emscripten_set_main_loop(ShowFrame, 0, false);
}

void WantText(bool on) {
  static bool isOn = false;
  if (std::exchange(isOn, on) != on) WantTextInPage(on);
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

Insets CoveredByDevice() {
  const auto side = [](int number) { return static_cast<float>(CoveredSide(number)); };
  return {side(0), side(1), side(2), side(3)};
}

std::string HandToSystem(const std::string& address) {
  return OpenFromPage(address.c_str()) ? "" : "nothing here opens it";
}

}  // namespace engine
