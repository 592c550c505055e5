// The one entry for events that are worth counting.
#pragma once

#include "client/core/analytics/analytics_event.h"
#include "client/core/services/not_built.h"

namespace client {

class AnalyticsManager {
 public:
  static void LogEvent(AnalyticsEvent) { NotBuiltYet("AnalyticsManager.LogEvent"); }
};

}  // namespace client
