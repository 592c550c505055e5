#pragma once

#include "client/core/outside/event_file.h"

namespace client {

// Records what a player does, for those who improve the game. It takes no pictures yet.
class SessionRecorder {
 public:
  static void SetupAndStartRecording(const std::string& key) {
    events = EventFile("session_events", key);
  }
  static bool IsRecording() { return events.IsOn(); }
  static void SetUserIdentifier(const std::string& userId) { events.SetUserId(userId); }
  // The parameters are texts or null.
  static void TrackCustomEvent(const std::string& name, const base::Json& parameters) {
    events.LogEvent(name, parameters);
  }

 private:
  static inline EventFile events;
};

}  // namespace client
