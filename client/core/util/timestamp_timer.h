// Calls once when the wall clock reaches a time. Its owner asks it to look, once a frame.
//
//   timer.Set(chest.ReadyAt, [this] { ShowReady(); });
//   void Update() override { timer.UpdateTimer(); }
#pragma once

#include <functional>

#include "client/core/util/time_utils.h"

namespace client {

class TimestampTimer {
 public:
  // In milliseconds since 1970. Replaces what was set before.
  void Set(int64_t newTimestamp, std::function<void()> newOnFinishedTimer) {
    timestamp = newTimestamp;
    onFinishedTimer = std::move(newOnFinishedTimer);
  }

  // What is called may set the timer again, but not another call: that one is forgotten.
  void UpdateTimer() {
    if (!onFinishedTimer || !IsOver()) return;
    const auto call = onFinishedTimer;
    call();
    onFinishedTimer = nullptr;
  }

  int64_t Timestamp() const { return timestamp; }
  // Until then; negative after it.
  int64_t Milliseconds() const { return TimeUtils::MillisecondsUntil(timestamp); }
  bool IsOver() const { return TimeUtils::EpochMilliseconds() >= timestamp; }

 private:
  std::function<void()> onFinishedTimer;
  int64_t timestamp = 0;
};

}  // namespace client
