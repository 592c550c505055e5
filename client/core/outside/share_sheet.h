#pragma once

#include <functional>
#include <string>

namespace client {

// Stands for the device's own sheet for sharing something. Text and link go to the clipboard.
struct ShareSheet {
  // What became of it ("Shared"), and with which app.
  using Closed = std::function<void(const std::string& result, const std::string& target)>;

  static void Share(const std::string& subject, const std::string& text, const std::string& link,
                    const Closed& closed);
};

}  // namespace client
