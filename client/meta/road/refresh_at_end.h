// What a countdown does when what it counted has ended: it asks the backend for the road as it is now.
//
// Where the device's clock is ahead, the answer ends in the past too; without a network there is none.
// Then the same moment is asked about again, but only after a while.
#pragma once

#include <functional>

#include "client/core/util/cancellable_timer.h"

namespace client {

class RefreshAtEnd {
 public:
  static constexpr float WaitForSameMoment = 10;  // seconds

  explicit RefreshAtEnd(Component& owner) : waiting(owner) {}

  // `ask` gets whether this is the first time for that moment.
  void Ask(int64_t endedAt, std::function<void(bool isFirst)> ask) {
    if (endedAt != lastEnd) {
      lastEnd = endedAt;
      return ask(true);
    }
    waiting.StartTimer(WaitForSameMoment, [ask = std::move(ask)] { ask(false); });
  }
  void Stop() { waiting.StopTimer(); }

 private:
  CancellableTimer waiting;
  int64_t lastEnd = -1;
};

}  // namespace client
