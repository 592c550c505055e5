#pragma once

#include <functional>
#include <string>

namespace client {

// A text that stays until the app ends.
class ForcedConfirmationPopup {
 public:
  struct Properties {
    std::string Message;
    std::function<void()> Action;  // at each tap; the popup doesn't close itself
  };
};

}  // namespace client
