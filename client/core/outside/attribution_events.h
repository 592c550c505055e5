#pragma once

#include "client/core/outside/event_file.h"
#include "engine/device/device.h"

namespace client {

// Tells those who brought a player here how the player fares.
class AttributionEvents {
 public:
  static void Start(const std::string& key) { events = EventFile("attribution_events", key); }
  // The parameters are texts or null.
  static void SendEvent(const std::string& name, const base::Json& parameters) {
    events.LogEvent(name, parameters);
  }
  // Names this installation.
  static std::string InstallId() { return engine::Device::Id(); }

 private:
  static inline EventFile events;
};

}  // namespace client
