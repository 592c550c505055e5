// Brings the engine's own log lines into the client's log: caught on any thread, passed on a few in
// each frame on the main one, so that a burst of them costs no frame.
#pragma once

#include <mutex>
#include <queue>
#include <string>
#include <vector>

#include "base/log.h"
#include "client/core/logging/brackwenlog.h"

namespace client {

class ApplicationMessageToBrackwenlogAdapter {
 public:
  ApplicationMessageToBrackwenlogAdapter(int mostInAFrame, std::vector<base::LogKind> kinds)
      : logsPerFrame(mostInAFrame), logTypesToLog(std::move(kinds)) {}
  ~ApplicationMessageToBrackwenlogAdapter() { Deactivate(); }

  // Its lines carry this tag, and the name of their kind.
  static constexpr const char* ApplicationMessageTag = "Application";

  void Activate();
  void Deactivate();
  void Update();

  // From any thread.
  void LogMessage(std::string_view condition, std::string_view stacktrace, base::LogKind type);
  static LogSeverity LogTypeToSeverity(base::LogKind type);

 private:
  struct ApplicationLogContainer {
    std::string Message;
    base::LogKind LogType;
  };

  const int logsPerFrame;
  const std::vector<base::LogKind> logTypesToLog;
  bool isActive = false;
  std::mutex mutex;
  std::queue<ApplicationLogContainer> messages;
};

}  // namespace client
