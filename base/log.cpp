#include "base/log.h"

#include <cstdio>
#include <memory>
#include <mutex>

namespace base {
namespace {

struct Output {
  std::mutex Guard;
  std::shared_ptr<const Log::Listener> Listener;
  bool ShowsTroubleAlone = false;
};

// Made at the first line and never destroyed: the first may come before main, the last after it.
Output& Shared() {
  static Output& output = *new Output;
  return output;
}

}  // namespace

void Log::Write(LogKind kind, std::string_view text, std::string_view stack) {
  std::string line = NameOf(kind);
  line.append(": ").append(text).append("\n");
  std::shared_ptr<const Listener> listener;
  {
    std::lock_guard lock(Shared().Guard);
    if (kind != LogKind::Log || !Shared().ShowsTroubleAlone)
      std::fwrite(line.data(), 1, line.size(), stderr);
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

}  // namespace base
