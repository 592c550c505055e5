// Calling off what somebody waits for.
//
//   CancelSource source;
//   Show(source.Token());                       // inside: co_await Delay(2).CancelledBy(token);
//   source.Cancel();
#pragma once

#include <memory>

namespace engine {

// Outlives its source. One without a source is never cancelled.
class CancelToken {
 public:
  CancelToken() = default;
  bool IsCancelled() const { return cancelled && *cancelled; }

 private:
  friend class CancelSource;
  explicit CancelToken(std::shared_ptr<const bool> flag) : cancelled(std::move(flag)) {}
  std::shared_ptr<const bool> cancelled;
};

class CancelSource {
 public:
  void Cancel() { *cancelled = true; }
  CancelToken Token() const { return CancelToken(cancelled); }

 private:
  std::shared_ptr<bool> cancelled = std::make_shared<bool>(false);
};

}  // namespace engine
