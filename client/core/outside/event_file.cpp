/*
 * Appends what a collector is told to a file named after it, one JSON object a line; the outer
 * key, such as "event" or "userId", tells the kinds of lines apart.
 */
#include "client/core/outside/event_file.h"

#include <fstream>

#include "engine/data/preferences.h"

namespace client {

void EventFile::LogEvent(const std::string& eventName, const base::Json& parameters) {
  write(base::Json::Object({{"event", eventName}, {"parameters", parameters}}));
}

void EventFile::SetUserProperties(const base::Json& properties) {
  write(base::Json::Object({{"userProperties", properties}}));
}

void EventFile::SetUserId(const std::string& id) { write(base::Json::Object({{"userId", id}})); }

void EventFile::write(const base::Json& line) {
  const std::string& folder = engine::Preferences::ProfileFolder();
  // The stream lives for this statement only, so the line is written out before the call returns.
  if (isOn && !folder.empty())
    std::ofstream(folder + "/" + name + ".jsonl", std::ios::app) << line.ToText() << "\n";
}

}  // namespace client
