// Says how much of a time has passed, whenever it is asked. It calls nobody.
//
//   StampTimer reload;
//   reload.StartSeconds(3);
//   bar.SetFillAmount(reload.CompletionRatio());
//   if (reload.IsCompleted()) ...
#pragma once

#include <algorithm>

#include "client/core/util/time_sources.h"

namespace client {

class StampTimer {
 public:
  // None: the frames' scaled time.
  explicit StampTimer(const ITime* clock = nullptr)
      : time(clock ? *clock : EngineTime::Instance()) {}

  void StartSeconds(double duration) {
    durationSeconds = duration;
    endTimeStamp = time.TimeSeconds() + duration;
  }
  void StartMilliseconds(double duration) { StartSeconds(duration / 1000); }
  void Reset() { endTimeStamp = 0; }

  bool IsStarted() const { return endTimeStamp > 0; }
  bool IsRunning() const { return IsStarted() && TimeLeft() > 0; }
  bool IsCompleted() const { return IsStarted() && TimeLeft() <= 0; }

  // In seconds, 0 when it isn't started. The second one goes on after the end.
  double TimeLeft() const {
    return IsStarted() ? std::max(endTimeStamp - time.TimeSeconds(), 0.0) : 0;
  }
  double CurrentTime() const {
    const double start = endTimeStamp - durationSeconds;
    return IsStarted() ? std::max(time.TimeSeconds() - start, 0.0) : 0;
  }
  // From 0 to 1.
  double CompletionRatio() const {
    if (IsCompleted()) return 1;
    return IsStarted() ? 1 - TimeLeft() / durationSeconds : 0;
  }

 private:
  const ITime& time;
  double endTimeStamp = 0;  // 0: not started
  double durationSeconds = 0;
};

}  // namespace client
