/*
 * Puts tags or the local time in front of a log line.
 */
#include "client/core/logging/formatters.h"

#include <cstdio>
#include <ctime>

#include "engine/time/clock.h"

namespace client {

std::string TagFormatter::FormatTags(const std::string& message, const LogTags& tags) {
  std::string text;
  for (const std::string& tag : tags) text += "[" + tag + "] ";
  return text + message;
}

// Each tag goes to the very front, so their order turns round: A, B before "x" gives "[B] [A] x".
void TagFormatter::PrependTags(std::string& text, const LogTags& tags) {
  for (const std::string& tag : tags) text.insert(0, "[" + tag + "] ");
}

std::string TimestampFormatter::FormatTime(const std::string& message) {
  const std::time_t now = engine::Time::Utc() / 1000;
  std::tm local{};
  localtime_r(&now, &local);
  char stamp[80];
  // The hour runs from 1 to 12: 0 becomes 12 and 13 becomes 1.
  std::snprintf(stamp, sizeof stamp, "[%02d/%02d/%d][%02d:%02d:%02d]", local.tm_mday,
                local.tm_mon + 1, local.tm_year % 100, (local.tm_hour + 11) % 12 + 1, local.tm_min,
                local.tm_sec);
  return stamp + message;
}

}  // namespace client
