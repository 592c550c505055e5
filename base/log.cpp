#include "base/log.h"

#include <cstdio>
#include <memory>
#include <mutex>

namespace base {
namespace {

std::mutex guard;
std::shared_ptr<const Log::Listener> current;

}  // namespace

void Log::Write(LogKind kind, std::string_view text, std::string_view stack) {
  std::string line = NameOf(kind);
  line.append(": ").append(text).append("\n");
  std::shared_ptr<const Listener> listener;
  {
    std::lock_guard lock(guard);
    std::fwrite(line.data(), 1, line.size(), stderr);
    listener = current;
  }
  // Outside the lock: a listener may write lines of its own.
  if (listener) (*listener)(kind, text, stack);
}

void Log::SetListener(Listener listener) {
  auto next = listener ? std::make_shared<const Listener>(std::move(listener)) : nullptr;
  std::lock_guard lock(guard);
  current = std::move(next);
}

}  // namespace base
