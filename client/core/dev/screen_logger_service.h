/*
 * Declares the service that stores log lines for the screen, with its settings. It listens to the
 * log between Activate and Deactivate and serves one view at a time, which may come later than the
 * first lines.
 */
#pragma once

#include <deque>

#include "client/core/dev/i_screen_logger_service.h"

namespace client {

struct ScreenLoggerServiceConfig {
  ScreenLoggerFilter DefaultLogFilter;
  int32_t MaxLogs = 100;
};
FIELDS(ScreenLoggerServiceConfig, DefaultLogFilter, MaxLogs)

class ScreenLoggerService : public IScreenLoggerService {
 public:
  explicit ScreenLoggerService(const ScreenLoggerServiceConfig& settings)
      : config(settings), activeLogFilter(settings.DefaultLogFilter) {}
  void Activate() override { Brackwenlog::AddLogger(*this, LogSeverity::Debug); }
  void Deactivate() override { Brackwenlog::RemoveLogger(*this); }

  void Log(const std::string& message, LogSeverity severity, const LogTags& tags) override;
  void RegisterLoggerView(ScreenLoggerView& loggerView) override;  // one at a time
  void ClearLoggerView() override;
  void SetFilter(const ScreenLoggerFilter& filter) override;
  // Goes through SetFilter so that a registered view is refreshed too.
  void ResetFilter() override { SetFilter(config.DefaultLogFilter); }
  void ClearLogs() override;
  void CopyLog() override;  // what passes the filter, to the clipboard

 private:
  std::vector<LogContainer> filtered() const;

  const ScreenLoggerServiceConfig config;
  // Oldest first, and unfiltered: the filter is applied on the way out.
  std::deque<LogContainer> logs;
  // Empty while no page is registered; lines are collected all the same.
  Ref<ScreenLoggerView> view;
  ScreenLoggerFilter activeLogFilter;
};

}  // namespace client
