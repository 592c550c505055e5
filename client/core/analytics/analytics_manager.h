// The one entry for events that are worth counting:
//
//   AnalyticsManager::LogEvent(AppPauseAnalyticsEvent(screenType));
//
// Each event goes out with the user's properties, and with what the backend wants reported with
// every event. A property replaces the event's own value of the same key. The list of events is in
// the headers beside this one.
#pragma once

#include <memory>

#include "base/ordered_map.h"
#include "client/core/analytics/analytics_event_loggers.h"
#include "client/names.h"

namespace client {

class AnalyticsManager {
 public:
  static void LogEvent(AnalyticsEvent analyticsEvent);
  // Tells the services of the user. After each successful request to the backend it happens by
  // itself.
  static void SetProperties();

  // Both calls above do this first, if nobody has. An Error if somebody has.
  static void Init();
  // Who gets everything; none before Init.
  static inline std::unique_ptr<IAnalyticsEventLogger> Instance;

  // With or without an event that they are for.
  static AnalyticsParameters GenerateUserProperties(const AnalyticsEvent* analyticsEvent);

 private:
  using BackendParameters = OrderedMap<std::string, base::Json>;
  static inline std::shared_ptr<const BackendParameters> staticEventProperties;
};

}  // namespace client
