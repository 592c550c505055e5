// Work that others hand over, done in its order by whoever owns the box. Any thread may post.
#pragma once

#include <chrono>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <vector>

namespace server {

class Mailbox {
 public:
  void Post(std::function<void()> work);
  // Does what is there now, and leaves what comes meanwhile to the next call: whoever owns the box has
  // other work too. What throws is logged, and the rest goes on.
  void Run();
  // Waits until something is there, or so long.
  void Wait(std::chrono::microseconds longest);

 private:
  std::mutex mutex;
  std::condition_variable hasWork;
  std::vector<std::function<void()>> waiting;
};

}  // namespace server
