/*
 * Carries work from other threads to the one that calls Run, through a list under a mutex.
 */
#include "server/mailbox.h"

#include <string>

#include "base/log.h"

namespace server {

void Mailbox::Post(std::function<void()> work) {
  {
    const std::lock_guard lock(mutex);
    waiting.push_back(std::move(work));
  }
  hasWork.notify_one();
}

void Mailbox::Run() {
  std::vector<std::function<void()>> all;
  {
    const std::lock_guard lock(mutex);
    // Taken out whole, so the work runs without the lock: it may call Post itself, which takes the
    // same mutex.
    all.swap(waiting);
  }
  for (const auto& work : all) {
    try {
      work();
    } catch (const std::exception& error) {
      base::Log::Write(base::LogKind::Error, std::string("server: ") + error.what());
    }
  }
}

void Mailbox::Wait(std::chrono::microseconds longest) {
  std::unique_lock lock(mutex);
  hasWork.wait_for(lock, longest, [&] { return !waiting.empty(); });
}

}  // namespace server
