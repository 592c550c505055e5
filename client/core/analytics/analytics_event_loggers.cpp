/*
 * Brings events and user properties into the form that each receiver takes, and sends them there.
 * The factory at the end picks the class, and callers see only the interface. The backend and
 * product analytics get JSON in which numbers stay numbers; app events, attribution and session
 * recording get texts. Whether an event is passed on is decided when it arrives, not when the
 * logger is made, so a logger that is off still exists and does nothing with it.
 */
#include "client/core/analytics/analytics_event_loggers.h"

#include "base/error.h"
#include "base/log.h"
#include "client/core/outside/attribution_events.h"
#include "client/core/outside/crash_reports.h"
#include "client/core/outside/session_recorder.h"
#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/device/http.h"

namespace client {
namespace {

// All values as texts. Those without one are null, or left out.
enum class Nones { Keep, LeaveOut };
// With Keep, a value without text stays as a null member, so its name is still reported; with
// LeaveOut the name goes too. Coins = 5 and League = none become {"Coins":"5","League":null} or
// {"Coins":"5"}.
base::Json Texts(const AnalyticsParameters& parameters, Nones nones) {
  std::vector<base::Json::Member> members;
  for (const auto& [name, value] : parameters) {
    const std::optional<std::string> text = ToText(value);
    if (text || nones == Nones::Keep)
      members.push_back({name, text ? base::Json(*text) : base::Json()});
  }
  return base::Json::Object(std::move(members));
}

// Empty as long as there is no user data. Callers then set no id at all, instead of an empty one.
std::string UserId() {
  const auto user = ServiceLocator::DynamicGameData().UserData();
  return user ? user->user_id : "";
}

class ConsoleLogAnalyticsLogger : public IAnalyticsEventLogger {
 public:
  void LogEvent(const AnalyticsEvent& analyticsEvent) override {
    base::Log::Write(base::LogKind::Log, "Analytics event: " + analyticsEvent.EventName);
  }
  void SetUserProperties(const AnalyticsParameters& userParameters) override {
    base::Log::Write(base::LogKind::Log,
                     "Setting user properties: " + ToJson(userParameters).ToText(true));
  }
};

// Sends each event as one flat object, with the name beside the values: an event Pause with Coins
// = 5 becomes {"EventName":"Pause","Coins":5}. Enumerations go as numbers here.
class BackendAnalyticsLogger : public IAnalyticsEventLogger {
 public:
  explicit BackendAnalyticsLogger(std::string reportAddress) : address(std::move(reportAddress)) {}

  // Nobody waits for the answer.
  void LogEvent(const AnalyticsEvent& analyticsEvent) override {
    // No address means that the report is off.
    if (address.empty()) return;
    AnalyticsParameters body = {{"EventName", analyticsEvent.EventName}};
    // The name of the event already has this key, so a parameter called the same is skipped and
    // can't take its place.
    for (const auto& [name, value] : analyticsEvent.CustomParameters)
      if (name != "EventName") body.Add(name, value);
    Http::Send({.Address = address + "/report-event",
                .Method = "POST",
                .Headers = {{"Content-Type", "application/json"}},
                .Body = ToJson(body).ToText()});
  }
  // Nothing is lost by this: AnalyticsManager puts the user properties into the parameters of
  // every event it logs.
  void SetUserProperties(const AnalyticsParameters&) override {}

 private:
  const std::string address;
};

class AppEventsAnalyticsLogger : public IAnalyticsEventLogger {
 public:
  explicit AppEventsAnalyticsLogger(const std::string& key) : events("app_events", key) {}

  void LogEvent(const AnalyticsEvent& analyticsEvent) override {
    // Asked first, so that no texts are built for nothing.
    if (events.IsOn())
      events.LogEvent(analyticsEvent.EventName,
                      Texts(analyticsEvent.CustomParameters, Nones::LeaveOut));
  }
  // Unlike LogEvent, this doesn't ask IsOn: the crash reports get the same properties and user id,
  // also when the events are off.
  void SetUserProperties(const AnalyticsParameters& userParameters) override {
    const base::Json texts = Texts(userParameters, Nones::Keep);
    events.SetUserProperties(texts);
    // A crash key takes a text, so a null property is passed as an empty one.
    for (const auto& [name, text] : texts.Members())
      CrashReports::SetCustomKey(name, text.IsNull() ? "" : text.Text());
    if (const std::string id = UserId(); !id.empty()) {
      events.SetUserId(id);
      CrashReports::SetUserId(id);
    }
  }

 private:
  EventFile events;
};

// Gets the values with their kinds, not as texts, so numbers can be summed there. An enumeration
// arrives as its number, and a missing value as null.
class ProductAnalyticsLogger : public IAnalyticsEventLogger {
 public:
  explicit ProductAnalyticsLogger(const std::string& key) : events("product_events", key) {}

  void LogEvent(const AnalyticsEvent& analyticsEvent) override {
    if (events.IsOn())
      events.LogEvent(analyticsEvent.EventName, ToJson(analyticsEvent.CustomParameters));
  }
  void SetUserProperties(const AnalyticsParameters& userParameters) override {
    if (!events.IsOn()) return;
    events.SetUserProperties(ToJson(userParameters));
    // The id is set anew with each update of the properties, so a login after the start is picked
    // up by the next one.
    if (const std::string id = UserId(); !id.empty()) events.SetUserId(id);
  }

 private:
  EventFile events;
};

// Takes only events marked as conversions and drops the others without a word. A new event reaches
// this service only if it sets IsConversionEvent.
class AttributionAnalyticsLogger : public IAnalyticsEventLogger {
 public:
  void LogEvent(const AnalyticsEvent& analyticsEvent) override {
    if (analyticsEvent.IsConversionEvent)
      AttributionEvents::SendEvent(analyticsEvent.EventName,
                                   Texts(analyticsEvent.CustomParameters, Nones::Keep));
  }
  void SetUserProperties(const AnalyticsParameters&) override {}
};

class SessionRecordingAnalyticsLogger : public IAnalyticsEventLogger {
 public:
  void LogEvent(const AnalyticsEvent& analyticsEvent) override {
    // The config can still be missing early on; then nothing is tracked. Both it and the recorder
    // are asked at each event, so a change of either counts from the next event.
    const auto config = ServiceLocator::DynamicGameData().GameConfig();
    if (config && config->User.EnableSmartlook && SessionRecorder::IsRecording())
      SessionRecorder::TrackCustomEvent(analyticsEvent.EventName,
                                        Texts(analyticsEvent.CustomParameters, Nones::Keep));
  }
  void SetUserProperties(const AnalyticsParameters&) override {}
};

}  // namespace

// The caller owns the logger. Settings are read only here, so later changes to them don't reach a
// logger already made.
std::unique_ptr<IAnalyticsEventLogger> CreateAnalyticsEventLogger(
    AnalyticsEventLoggerType type, const AnalyticsSettings& settings) {
  switch (type) {
    case AnalyticsEventLoggerType::ConsoleLog:
      return std::make_unique<ConsoleLogAnalyticsLogger>();
    case AnalyticsEventLoggerType::Backend:
      return std::make_unique<BackendAnalyticsLogger>(settings.ReportAddress);
    case AnalyticsEventLoggerType::AppEvents:
      return std::make_unique<AppEventsAnalyticsLogger>(settings.AppEventsKey);
    case AnalyticsEventLoggerType::Product:
      return std::make_unique<ProductAnalyticsLogger>(settings.ProductKey);
    case AnalyticsEventLoggerType::Attribution:
      return std::make_unique<AttributionAnalyticsLogger>();
    case AnalyticsEventLoggerType::SessionRecording:
      return std::make_unique<SessionRecordingAnalyticsLogger>();
  }
  // Reached by a value that has no case above. The switch has no default, which lets compilers
  // warn when a new type is forgotten.
  const std::string value = base::NameOf(type);
  throw base::Error::OutOfRange("type", value, "Can't create event logger for type " + value);
}

}  // namespace client
