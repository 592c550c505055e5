#pragma once

#include "client/core/dev/i_screen_logger_service.h"
#include "client/core/services/not_built.h"

namespace client {

struct ScreenLoggerServiceConfig {};
FIELDS(ScreenLoggerServiceConfig)

class ScreenLoggerService : public IScreenLoggerService {
 public:
  explicit ScreenLoggerService(const ScreenLoggerServiceConfig&) {}
  void Activate() override {}

  void Log(const std::string&, LogSeverity, const LogTags&) override {}
  void RegisterLoggerView(ScreenLoggerView&) override {
    NotBuiltYet("ScreenLoggerService.RegisterLoggerView");
  }
  void ClearLoggerView() override { NotBuiltYet("ScreenLoggerService.ClearLoggerView"); }
  void SetFilter(const ScreenLoggerFilter&) override {
    NotBuiltYet("ScreenLoggerService.SetFilter");
  }
  void ResetFilter() override { NotBuiltYet("ScreenLoggerService.ResetFilter"); }
  void ClearLogs() override { NotBuiltYet("ScreenLoggerService.ClearLogs"); }
  void CopyLog() override { NotBuiltYet("ScreenLoggerService.CopyLog"); }
};

}  // namespace client
