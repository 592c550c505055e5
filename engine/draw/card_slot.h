// Room for what the graphics card keeps of something. A copy, or what is assigned anew, has nothing
// there yet.
#pragma once

#include <memory>

namespace engine {

class CardSlot {
 public:
  CardSlot() = default;
  CardSlot(const CardSlot&) {}
  CardSlot& operator=(const CardSlot&) {
    Held.reset();
    return *this;
  }

  std::shared_ptr<void> Held;
};

}  // namespace engine
