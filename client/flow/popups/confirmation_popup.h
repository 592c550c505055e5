#pragma once

#include <functional>
#include <string>

namespace client {

// A question with two buttons.
class ConfirmationPopup {
 public:
  struct DialogProperties {
    std::string Message;
    std::string Title;
    std::function<void()> OnPositive, OnNegative;
  };
};

}  // namespace client
