#include "engine/device/share_sheet.h"

#include <emscripten.h>

#include "engine/ui/clipboard.h"

// This is JavaScript.
// clang-format off

EM_JS_DEPS(share_sheet, "$UTF8ToString");

// Whether there is a sheet.
EM_JS(bool, ShareFromPage, (const char* subject, const char* text, const char* link), {
  const title = UTF8ToString(subject), words = UTF8ToString(text), url = UTF8ToString(link);
  if (window.Phone) Phone.share(title, words + ' ' + url);
  else if (navigator.share) navigator.share({title, text: words, url}).catch(() => {});  // closed again
  else return false;
  return true;
});

// clang-format on

namespace engine {

// Which app the player chose, if any, no browser tells.
void ShareSheet::Share(const std::string& subject, const std::string& text, const std::string& link,
                       const Closed& closed) {
  const bool isShown = ShareFromPage(subject.c_str(), text.c_str(), link.c_str());
  if (!isShown) Clipboard::SetText(text + " " + link);
  if (closed) closed(isShown ? "Shown" : "Shared", isShown ? "Unknown" : ClipboardTarget);
}

}  // namespace engine
