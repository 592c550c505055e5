// Stands for an outside service that collects events: what it would be told goes to a file of the
// profile folder, one JSON object a line.
//
//   EventFile events("app_events", key);            // without a key it is off and writes nothing
//   events.LogEvent("MATCH_STARTED", base::Json::Object({{"Booster", "Gunner"}}));
#pragma once

#include <string>

#include "base/json.h"

namespace client {

class EventFile {
 public:
  EventFile() = default;
  EventFile(std::string fileName, const std::string& key)
      : name(std::move(fileName)), isOn(!key.empty()) {}

  bool IsOn() const { return isOn; }
  void LogEvent(const std::string& eventName, const base::Json& parameters);
  void SetUserProperties(const base::Json& properties);
  void SetUserId(const std::string& id);

 private:
  void write(const base::Json& line);

  std::string name;
  bool isOn = false;
};

}  // namespace client
