#include "base/log.h"

#include <algorithm>
#include <cstdio>
#include <memory>
#include <mutex>

namespace base {
namespace {

struct Output {
  std::mutex Guard;
  std::shared_ptr<const Log::Listener> Listener;
  bool ShowsTroubleAlone = false;
  bool WritesPlainLines = false;
};

// Made at the first line and never destroyed: the first may come before main, the last after it.
Output& Shared() {
  static Output& output = *new Output;
  return output;
}

constexpr size_t LongestPlainLine = 500;

std::string PlainLine(std::string_view text) {
  const auto byteAt = [&](size_t i) { return i < text.size() ? text[i] & 0xFF : 0; };
  size_t end = std::min(text.size(), LongestPlainLine);
  while (end > 0 && (byteAt(end) & 0xC0) == 0x80) --end;  // no part of a character
  std::string line;
  for (size_t i = 0; i < end; ++i) {
    // Those from U+0080 to U+009F have two bytes.
    const bool isLong = byteAt(i) == 0xC2 && byteAt(i + 1) < 0xA0;
    line += isLong || byteAt(i) < ' ' || byteAt(i) == 0x7F ? '?' : text[i];
    i += isLong;
  }
  return line;
}

}  // namespace

void Log::Write(LogKind kind, std::string_view text, std::string_view stack) {
  std::string line = NameOf(kind);
  line.append(": ").append(text);
  std::shared_ptr<const Listener> listener;
  {
    std::lock_guard lock(Shared().Guard);
    if (kind != LogKind::Log || !Shared().ShowsTroubleAlone) {
      if (Shared().WritesPlainLines) line = PlainLine(line);
      line += '\n';
      std::fwrite(line.data(), 1, line.size(), stderr);
    }
    listener = Shared().Listener;
  }
  // Outside the lock: a listener may write lines of its own.
  if (listener) (*listener)(kind, text, stack);
}

void Log::SetListener(Listener listener) {
  auto next = listener ? std::make_shared<const Listener>(std::move(listener)) : nullptr;
  std::lock_guard lock(Shared().Guard);
  Shared().Listener.swap(next);
}

void Log::ShowTroubleAlone() {
  std::lock_guard lock(Shared().Guard);
  Shared().ShowsTroubleAlone = true;
}

void Log::WritePlainLines() {
  std::lock_guard lock(Shared().Guard);
  Shared().WritesPlainLines = true;
}

}  // namespace base
