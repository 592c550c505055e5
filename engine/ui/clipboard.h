// The system's clipboard. Without a window it is one of the program's own.
#pragma once

#include <functional>
#include <string>

namespace engine {

class Clipboard {
 public:
  static std::string Text();
  static void SetText(const std::string& text);

  // For device/: where the text goes and comes from. Empty ones take the system's away again.
  static void Connect(std::function<std::string()> read,
                      std::function<void(const std::string&)> write);
};

}  // namespace engine
