// The client's log:
//
//   Brackwenlog::LogError("No clip", {"SfxService"});
//
// Each sink gets the lines of its own severity and above. Main thread only.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/fields.h"

namespace client {

// Bits, so that a filter may hold several. Not the numbers of base::LogKind.
enum class LogSeverity { Debug = 1, Warning = 2, Error = 4 };
ENUM_NAMES(LogSeverity, Debug, Warning, Error)

using LogTags = std::vector<std::string>;

// A sink.
class ILogger {
 public:
  virtual ~ILogger() = default;
  virtual void Log(const std::string& message, LogSeverity severity, const LogTags& tags) = 0;
};

// A line that a sink keeps.
struct LogContainer {
  std::string FormattedMessage;
  LogSeverity Severity = LogSeverity::Debug;
};

class Brackwenlog {
 public:
  struct LoggerContainer {
    ILogger* Logger;
    LogSeverity Severity;  // the least that it gets
  };
  static inline std::vector<LoggerContainer> Loggers;
  static inline std::function<void()> OnInit;

  // Forgets all sinks.
  static void Init();
  // The sink must remove itself before it ends.
  static void AddLogger(ILogger& logger, LogSeverity logSeverity);
  static void RemoveLogger(ILogger& logger);

  static void Log(const std::string& message, LogSeverity severity, const LogTags& tags = {});
  static void LogDebug(const std::string& message, const LogTags& tags = {}) {
    Log(message, LogSeverity::Debug, tags);
  }
  static void LogWarning(const std::string& message, const LogTags& tags = {}) {
    Log(message, LogSeverity::Warning, tags);
  }
  static void LogError(const std::string& message, const LogTags& tags = {}) {
    Log(message, LogSeverity::Error, tags);
  }
};

}  // namespace client
