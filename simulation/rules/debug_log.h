// Lines that tell how a match goes, for whoever develops it. Off unless somebody switches them on,
// and then put together only at that moment: a match run a thousand times over pays nothing for
// them.
#pragma once

#include <atomic>
#include <string>

#include "base/log.h"

namespace simulation {

struct DebugLog {
  static inline std::atomic<bool> IsOn{false};

  template <class MakeText>
  static void Line(MakeText&& makeText) {
    if (IsOn.load(std::memory_order_relaxed)) base::Log::Write(base::LogKind::Log, makeText());
  }
};

}  // namespace simulation
