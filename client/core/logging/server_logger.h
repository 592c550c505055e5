#pragma once

#include "client/core/logging/brackwenlog.h"
#include "engine/scene/event.h"

namespace client {

// A sink that collects what the client and the backend say to each other. All instances share one
// list, and each new one empties it.
class ServerLogger : public ILogger {
 public:
  ServerLogger() { logs.clear(); }

  static const std::vector<std::string>& GetLogs() { return logs; }
  static inline engine::Event<const std::string&> OnLog;

  void Log(const std::string& message, LogSeverity severity, const LogTags& tags) override;

 private:
  static inline std::vector<std::string> logs;
};

}  // namespace client
