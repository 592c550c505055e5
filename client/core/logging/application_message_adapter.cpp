/*
 * Listens to the engine's log, queues the wanted kinds under a lock, and hands up to logsPerFrame
 * of them to Brackwenlog in each Update. Lines still queued after Deactivate go out with later
 * updates.
 */
#include "client/core/logging/application_message_adapter.h"

#include <algorithm>
#include <utility>

namespace client {

void ApplicationMessageToBrackwenlogAdapter::Activate() {
  isActive = true;
  base::Log::SetListener([this](base::LogKind kind, std::string_view text, std::string_view stack) {
    LogMessage(text, stack, kind);
  });
}

void ApplicationMessageToBrackwenlogAdapter::Deactivate() {
  // Only an active adapter clears the listener, so ending one that was never activated leaves
  // another's in place.
  if (std::exchange(isActive, false)) base::Log::SetListener({});
}

void ApplicationMessageToBrackwenlogAdapter::LogMessage(std::string_view condition,
                                                        std::string_view stacktrace,
                                                        base::LogKind type) {
  // Unwanted kinds leave before any text is built or the lock is taken.
  if (std::find(logTypesToLog.begin(), logTypesToLog.end(), type) == logTypesToLog.end()) return;
  std::string message = std::string(condition) + " at " + std::string(stacktrace);
  const std::lock_guard lock(mutex);
  messages.push({std::move(message), type});
}

void ApplicationMessageToBrackwenlogAdapter::Update() {
  for (int i = 0; i < logsPerFrame; ++i) {
    ApplicationLogContainer oldest;
    {
      // Released before the line is logged: a sink that writes to the engine's log comes back into
      // LogMessage, which takes the same mutex.
      const std::lock_guard lock(mutex);
      if (messages.empty()) return;
      oldest = std::move(messages.front());
      messages.pop();
    }
    Brackwenlog::Log(oldest.Message, LogTypeToSeverity(oldest.LogType),
                     {ApplicationMessageTag, base::NameOf(oldest.LogType)});
  }
}

LogSeverity ApplicationMessageToBrackwenlogAdapter::LogTypeToSeverity(base::LogKind type) {
  switch (type) {
    case base::LogKind::Error:
    case base::LogKind::Assert:
    case base::LogKind::Exception:
      return LogSeverity::Error;
    case base::LogKind::Warning:
      return LogSeverity::Warning;
    default:
      return LogSeverity::Debug;
  }
}

}  // namespace client
