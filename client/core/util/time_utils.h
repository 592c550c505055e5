// The wall clock: time since 1970 in UTC, by the device's own clock.
#pragma once

#include "client/names.h"
#include "engine/time/clock.h"

namespace client {

struct TimeUtils {
  static int64_t EpochMilliseconds() { return Time::Utc(); }
  static double EpochSeconds() { return static_cast<double>(Time::Utc()) / 1000; }
};

}  // namespace client
