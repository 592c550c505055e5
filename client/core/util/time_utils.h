// The wall clock: time since 1970 in UTC, by the device's own clock.
#pragma once

#include <algorithm>

#include "client/names.h"
#include "engine/time/clock.h"

namespace client {

struct TimeUtils {
  static int64_t EpochMilliseconds() { return Time::Utc(); }
  // To a moment that the backend names, negative behind it, and the moment after a time that it names.
  // Whatever number comes, these can be computed with.
  static int64_t MillisecondsUntil(int64_t moment) { return bounded(moment) - Time::Utc(); }
  static int64_t MomentIn(int64_t milliseconds) { return Time::Utc() + bounded(milliseconds); }
  static double EpochSeconds() { return static_cast<double>(Time::Utc()) / 1000; }

 private:
  static int64_t bounded(int64_t milliseconds) {
    constexpr int64_t most = int64_t{1} << 60;
    return std::clamp(milliseconds, -most, most);
  }
};

}  // namespace client
