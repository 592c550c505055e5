// The log on the screen: it keeps the last lines for its view.
#pragma once

#include <string>

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service.h"

namespace client {

class ScreenLoggerView;

struct ScreenLoggerFilter {
  LogSeverity SeveritiesFlag = LogSeverity::Debug;  // several of them, as bits
  std::string ContainedString;
};

class IScreenLoggerService : public IService, public ILogger {
 public:
  virtual void RegisterLoggerView(ScreenLoggerView& loggerView) = 0;
  virtual void ClearLoggerView() = 0;
  virtual void SetFilter(const ScreenLoggerFilter& filter) = 0;
  virtual void ResetFilter() = 0;
  virtual void ClearLogs() = 0;
  virtual void CopyLog() = 0;
};

}  // namespace client
