// Something worth counting: a name, and values in a fixed order. Each kind of event is a class that
// only fills these in (see app_analytics_events.h).
//
//   AnalyticsManager::LogEvent(AppPauseAnalyticsEvent(screenType));
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "base/decimal.h"
#include "base/fields.h"
#include "base/json.h"
#include "base/ordered_map.h"
#include "client/names.h"

namespace client {

// An enumeration's value: a number in the backend's report, a name in the texts of all others.
struct AnalyticsEnum {
  int64_t Number = 0;
  std::string Name;

  AnalyticsEnum() = default;
  template <base::NamedEnum E>
  AnalyticsEnum(E value) : Number(static_cast<int64_t>(value)), Name(base::NameOf(value)) {}
  bool operator==(const AnalyticsEnum&) const = default;
};

// What the backend has sent to be reported with each event.
struct AnalyticsBackendValue {
  base::Json Json;
  bool operator==(const AnalyticsBackendValue&) const = default;
};

// The first one is none.
using AnalyticsValue =
    std::variant<std::monostate, std::string, int32_t, int64_t, float, double, bool, Decimal,
                 AnalyticsEnum, std::vector<int32_t>, AnalyticsBackendValue>;
using AnalyticsParameters = OrderedMap<std::string, AnalyticsValue>;

template <class T>
AnalyticsValue OrNone(const std::optional<T>& value) {
  return value ? AnalyticsValue(*value) : AnalyticsValue();
}

// For reports. What is no number is null there.
base::Json ToJson(const AnalyticsValue& value);
base::Json ToJson(const AnalyticsParameters& parameters);
// For people and for services that only know texts: "True", "Victory", "0.1".
std::optional<std::string> ToText(const AnalyticsValue& value);

struct AnalyticsEvent {
  std::string EventName;
  AnalyticsParameters CustomParameters;
  bool IsConversionEvent = false;
};

struct ParameterlessEvent : AnalyticsEvent {
  explicit ParameterlessEvent(std::string eventName) : AnalyticsEvent{std::move(eventName), {}} {}
};

}  // namespace client
