/*
 * Writes client lines to the engine's log under the matching kind, and drops those that came from
 * there.
 */
#include "client/core/logging/engine_logger.h"

#include <algorithm>

#include "base/log.h"
#include "client/core/logging/application_message_adapter.h"
#include "client/core/logging/formatters.h"

namespace client {

void EngineLogger::Log(const std::string& message, LogSeverity severity, const LogTags& tags) {
  // Searched for anywhere in the message, so a client line that merely mentions this word is
  // dropped too.
  const std::string ownTag = "EngineLogger";
  // What it writes comes back through the adapter. Without these two tests it would never stop.
  if (message.find(ownTag) != std::string::npos) return;
  if (std::find(tags.begin(), tags.end(),
                ApplicationMessageToBrackwenlogAdapter::ApplicationMessageTag) != tags.end())
    return;

  // The tag is put into the text itself, where the first test finds it again.
  const std::string text = TagFormatter::FormatTags("[" + ownTag + "] " + message, tags);
  switch (severity) {
    case LogSeverity::Debug:
      return base::Log::Write(base::LogKind::Log, text);
    case LogSeverity::Warning:
      return base::Log::Write(base::LogKind::Warning, text);
    case LogSeverity::Error:
      return base::Log::Write(base::LogKind::Error, text);
  }
}

}  // namespace client
