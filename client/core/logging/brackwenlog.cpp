/*
 * Keeps the list of sinks and passes each line to those whose threshold it reaches.
 */
#include "client/core/logging/brackwenlog.h"

#include <algorithm>

namespace client {

void Brackwenlog::Init() {
  Loggers.clear();
  // Runs after the clearing, so sinks that it adds stay.
  if (OnInit) OnInit();
}

void Brackwenlog::AddLogger(ILogger& logger, LogSeverity logSeverity) {
  Loggers.push_back({&logger, logSeverity});
}

void Brackwenlog::RemoveLogger(ILogger& logger) {
  const auto found = std::find_if(Loggers.begin(), Loggers.end(), [&](const LoggerContainer& one) {
    return one.Logger == &logger;
  });
  if (found != Loggers.end()) Loggers.erase(found);
}

// Severities compare as numbers: a sink at Warning (2) gets Error (4) but not Debug (1).
void Brackwenlog::Log(const std::string& message, LogSeverity severity, const LogTags& tags) {
  // By place, not by iterator: a sink may add or remove one.
  for (size_t i = 0; i < Loggers.size(); ++i)
    if (Loggers[i].Severity <= severity) Loggers[i].Logger->Log(message, severity, tags);
}

}  // namespace client
