// The log on the screen: it keeps the last lines for its view.
#pragma once

#include <string>

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service.h"

namespace client {

class ScreenLoggerView;

struct ScreenLoggerFilter {
  int32_t SeveritiesFlag = 7;   // LogSeverity, as bits
  std::string ContainedString;  // without regard to case; empty for every line

  bool Passes(const LogContainer& line) const;
};
FIELDS(ScreenLoggerFilter, SeveritiesFlag, ContainedString)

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
