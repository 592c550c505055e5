// The sink that writes to the engine's log: "[A] [B] [EngineLogger] message".
#pragma once

#include "client/core/logging/brackwenlog.h"

namespace client {

class EngineLogger : public ILogger {
 public:
  void Log(const std::string& message, LogSeverity severity, const LogTags& tags) override;
};

}  // namespace client
