// Where events go: the log, the backend's report, and four outside services, of which some take only
// certain events. To add one, give it a class, a type here and a line in AnalyticsManager::Init.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/analytics/analytics_event.h"

namespace client {

class IAnalyticsEventLogger {
 public:
  virtual ~IAnalyticsEventLogger() = default;
  virtual void LogEvent(const AnalyticsEvent& analyticsEvent) = 0;
  virtual void SetUserProperties(const AnalyticsParameters& userParameters) = 0;
};

enum class AnalyticsEventLoggerType {
  ConsoleLog,
  Backend,
  AppEvents,
  Product,
  Attribution,
  SessionRecording,
};
ENUM_NAMES(AnalyticsEventLoggerType, ConsoleLog, Backend, AppEvents, Product, Attribution,
           SessionRecording)

// Addresses and keys; without its own a service is off.
struct AnalyticsSettings {
  std::string ReportAddress;  // "https://..."
  std::string AppEventsKey;
  std::string ProductKey;
};
FIELDS(AnalyticsSettings, ReportAddress, AppEventsKey, ProductKey)

std::unique_ptr<IAnalyticsEventLogger> CreateAnalyticsEventLogger(
    AnalyticsEventLoggerType type, const AnalyticsSettings& settings);

// Passes everything on, in order. One that throws ends that.
class CompositeAnalyticsLogger : public IAnalyticsEventLogger {
 public:
  explicit CompositeAnalyticsLogger(std::vector<std::unique_ptr<IAnalyticsEventLogger>> loggers)
      : eventLoggers(std::move(loggers)) {}

  void LogEvent(const AnalyticsEvent& analyticsEvent) override {
    for (const auto& logger : eventLoggers) logger->LogEvent(analyticsEvent);
  }
  void SetUserProperties(const AnalyticsParameters& userParameters) override {
    for (const auto& logger : eventLoggers) logger->SetUserProperties(userParameters);
  }

 private:
  const std::vector<std::unique_ptr<IAnalyticsEventLogger>> eventLoggers;
};

}  // namespace client
