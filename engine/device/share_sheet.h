// The device's own sheet for sharing something.
#pragma once

#include <functional>
#include <string>

namespace engine {

struct ShareSheet {
  static constexpr const char* ClipboardTarget = "Clipboard";

  // What became of it ("Shared"), and with which app.
  using Closed = std::function<void(const std::string& result, const std::string& target)>;

  // Where there is no such sheet, text and link go to the clipboard, and that is the target.
  static void Share(const std::string& subject, const std::string& text, const std::string& link,
                    const Closed& closed);
};

}  // namespace engine
