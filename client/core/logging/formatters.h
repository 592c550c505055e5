// What sinks put before a line.
#pragma once

#include <string>

#include "client/core/logging/brackwenlog.h"

namespace client {

struct TagFormatter {
  // "[A] [B] message"
  static std::string FormatTags(const std::string& message, const LogTags& tags);
  // Puts one tag after the other at the very front, so that the last one comes first: "[B] [A] text".
  static void PrependTags(std::string& text, const LogTags& tags);
};

struct TimestampFormatter {
  // "[20/12/26][01:05:09]message": the local date and the hour of the 12-hour clock.
  static std::string FormatTime(const std::string& message);
};

}  // namespace client
