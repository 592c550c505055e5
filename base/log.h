// The log under everything: a line to standard error, and to one listener.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "base/fields.h"

namespace base {

enum class LogKind { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };
ENUM_NAMES(LogKind, Error, Assert, Warning, Log, Exception)

class Log {
 public:
  // Gets kind, text and the stack's text (may be empty), on the thread that wrote the line.
  using Listener = std::function<void(LogKind, std::string_view text, std::string_view stack)>;

  // Callable from any thread.
  static void Write(LogKind kind, std::string_view text, std::string_view stack = {});

  // There is one listener; an empty one takes it away.
  static void SetListener(Listener listener);

  // From here on standard error gets no more of kind Log, only what somebody should know of. The
  // listener gets all.
  static void ShowTroubleAlone();

  // For programs that strangers write to: from here on a line on standard error has 500 bytes at most, and
  // "?" for each control character, or whoever reads it in a terminal gets what they like. The listener
  // gets all.
  static void WritePlainLines();
};

}  // namespace base
