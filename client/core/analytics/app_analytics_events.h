// The events of the app's own life, and of its screens.
#pragma once

#include "client/core/analytics/analytics_event.h"
#include "client/presentation/screen_transition_data.h"
#include "client/presentation/screen_type.h"

namespace client {

// The event types here only fill in the name and the parameters of the base and have no fields of
// their own. LogEvent takes an AnalyticsEvent by value, which cuts off whatever a derived type
// adds, so new data belongs in the parameters.
struct AppInstalledAnalyticsEvent : AnalyticsEvent {
  AppInstalledAnalyticsEvent() : AnalyticsEvent{"APP_INSTALLED", {}} {}
};
struct AppLoadStartAnalyticsEvent : AnalyticsEvent {
  AppLoadStartAnalyticsEvent() : AnalyticsEvent{"APP_LOAD_START", {}} {}
};
struct AppLoadEndAnalyticsEvent : AnalyticsEvent {
  // The result is sent with every load, so a caller whose load ended in another way has to pass
  // its own text.
  explicit AppLoadEndAnalyticsEvent(double msLoadingTime, const std::string& result = "Completed")
      : AnalyticsEvent{"APP_LOAD_END",
                       {{"MSLoadingTime", msLoadingTime}, {"AppLoadEndResult", result}}} {}
};
// The name is sent even when the flag is false, so the parameter is there in both cases.
struct SessionStartAnalyticsEvent : AnalyticsEvent {
  SessionStartAnalyticsEvent(bool didComeFromNotification, const std::string& notificationName)
      : AnalyticsEvent{"SESSION_START",
                       {{"DidLaunchFromNotification", didComeFromNotification},
                        {"NotificationName", notificationName}}} {}
};
// The screen goes out as its name, which is plain text for each logger. A renamed enumerator
// therefore changes the reported value.
struct SessionEndAnalyticsEvent : AnalyticsEvent {
  explicit SessionEndAnalyticsEvent(ScreenType screenType)
      : AnalyticsEvent{"SESSION_END", {{"ScreenType", base::NameOf(screenType)}}} {}
};
struct AppGainedFocusAnalyticsEvent : AnalyticsEvent {
  AppGainedFocusAnalyticsEvent() : AnalyticsEvent{"APP_GAINED_FOCUS_EVENT_TAG", {}} {}
};
struct AppLostFocusAnalyticsEvent : AnalyticsEvent {
  AppLostFocusAnalyticsEvent() : AnalyticsEvent{"APP_LOST_FOCUS_EVENT_TAG", {}} {}
};
struct AppPauseAnalyticsEvent : AnalyticsEvent {
  explicit AppPauseAnalyticsEvent(ScreenType screenType)
      : AnalyticsEvent{"APP_PAUSE", {{"ScreenType", base::NameOf(screenType)}}} {}
};
struct AppUnpauseAnalyticsEvent : AnalyticsEvent {
  explicit AppUnpauseAnalyticsEvent(ScreenType screenType)
      : AnalyticsEvent{"APP_UNPAUSE", {{"ScreenType", base::NameOf(screenType)}}} {}
};
struct MemoryWarningEvent : AnalyticsEvent {
  MemoryWarningEvent() : AnalyticsEvent{"MEMORY_WARNING", {}} {}
};
// AnalyticsEnum leaves the form to the logger, unlike the names in the session and pause events:
// product events get the number, the others the name. Renumbering ScreenType would change the
// former.
struct ScreenShownAnalyticsEvent : AnalyticsEvent {
  explicit ScreenShownAnalyticsEvent(ScreenType screenType)
      : AnalyticsEvent{"SCREEN_SHOWN", {{"ScreenType", AnalyticsEnum(screenType)}}} {}
};

struct ScreenTransitionStartAnalyticsEvent : AnalyticsEvent {
  explicit ScreenTransitionStartAnalyticsEvent(SceneTransitionType type)
      : AnalyticsEvent{"SCREEN_TRANSITION_START", {{"ScreenTransitionType", AnalyticsEnum(type)}}} {
  }
};
struct ScreenTransitionEndAnalyticsEvent : AnalyticsEvent {
  explicit ScreenTransitionEndAnalyticsEvent(SceneTransitionType type)
      : AnalyticsEvent{"SCREEN_TRANSITION_END", {{"ScreenTransitionType", AnalyticsEnum(type)}}} {}
};

}  // namespace client
