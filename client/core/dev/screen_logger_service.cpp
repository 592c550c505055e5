/*
 * Keeps the latest log lines in a bounded queue and passes those that fit the active filter to the
 * registered view. The queue holds lines whatever the filter says, so a changed filter can bring
 * older ones back. The view gets single lines while the queue grows, and the whole filtered list
 * when lines drop out or the filter changes.
 */
#include "client/core/dev/screen_logger_service.h"

#include <algorithm>

#include "base/error.h"
#include "client/core/dev/screen_logger_view.h"
#include "client/core/logging/formatters.h"
#include "engine/ui/clipboard.h"

namespace client {

bool ScreenLoggerFilter::Passes(const LogContainer& line) const {
  if ((SeveritiesFlag & static_cast<int>(line.Severity)) == 0) return false;
  // The bytes come in as unsigned char because std::tolower is undefined for negative values,
  // which bytes outside ASCII may have as plain char.
  const auto isSame = [](unsigned char a, unsigned char b) {
    return std::tolower(a) == std::tolower(b);
  };
  // The search runs over the formatted line, so tags can be found as well as the message.
  const std::string& text = line.FormattedMessage;
  return ContainedString.empty() || std::search(text.begin(), text.end(), ContainedString.begin(),
                                                ContainedString.end(), isSame) != text.end();
}

std::vector<LogContainer> ScreenLoggerService::filtered() const {
  std::vector<LogContainer> lines;
  std::copy_if(logs.begin(), logs.end(), std::back_inserter(lines),
               [this](const LogContainer& line) { return activeLogFilter.Passes(line); });
  return lines;
}

void ScreenLoggerService::Log(const std::string& message, LogSeverity severity,
                              const LogTags& tags) {
  // The check for an empty queue keeps pop_front legal when MaxLogs is 0 or less; one line is then
  // still kept.
  const bool wasFull = !logs.empty() && static_cast<int>(logs.size()) >= config.MaxLogs;
  if (wasFull) logs.pop_front();
  logs.push_back(
      {TimestampFormatter::FormatTime(TagFormatter::FormatTags(message, tags)), severity});
  if (!view || !activeLogFilter.Passes(logs.back())) return;
  // AddLog can only append, so once the oldest line has gone the view needs the whole list again.
  if (wasFull)
    view->Refresh(filtered());
  else
    view->AddLog(logs.back());
}

void ScreenLoggerService::RegisterLoggerView(ScreenLoggerView& loggerView) {
  if (view)
    throw base::Error(base::ErrorKind::InvalidOperation,
                      "ScreenLoggerService A logger view is already registered.");
  view = loggerView;
  view->Refresh(filtered());
}

void ScreenLoggerService::ClearLoggerView() {
  view = {};
  activeLogFilter = config.DefaultLogFilter;
}

void ScreenLoggerService::SetFilter(const ScreenLoggerFilter& filter) {
  activeLogFilter = filter;
  if (view) view->Refresh(filtered());
}

void ScreenLoggerService::ClearLogs() {
  logs.clear();
  if (view) view->Refresh({});
}

void ScreenLoggerService::CopyLog() {
  std::string text;
  for (const LogContainer& line : filtered()) text += line.FormattedMessage + "\n";
  Clipboard::SetText(text);
}

}  // namespace client
