/*
 * Keeps lines tagged "ServerAPI", whatever their severity, and drops the rest.
 */
#include "client/core/logging/server_logger.h"

#include <algorithm>

namespace client {

void ServerLogger::Log(const std::string& message, LogSeverity, const LogTags& tags) {
  if (std::find(tags.begin(), tags.end(), "ServerAPI") == tags.end()) return;
  // Stored before the event, so a listener that reads GetLogs finds the new line there.
  logs.push_back(message);
  OnLog.Raise(message);
}

}  // namespace client
