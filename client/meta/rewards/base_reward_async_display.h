// One step of showing what was granted: a screen that stays until the player has seen it.
#pragma once

#include <functional>
#include <memory>

#include "client/presentation/screens/managed_screen.h"

namespace client {

class BaseRewardAsyncDisplay : public std::enable_shared_from_this<BaseRewardAsyncDisplay> {
 public:
  using Action = std::function<void()>;
  virtual ~BaseRewardAsyncDisplay() = default;

  // Ends with exactly one Finish: first the display hides its screen, then it finishes. The other way
  // round, the next popup of that type would be hidden too.
  virtual void StartSequence() = 0;
  virtual void OnDispose() {}

  void Start(Action newOnComplete) {
    onComplete = std::move(newOnComplete);
    StartSequence();
  }
  void Finish() {
    if (const Action call = std::exchange(onComplete, nullptr)) call();
  }
  void Dispose() {
    onComplete = nullptr;
    OnDispose();
  }

  // Its screen went without a word, as when a match destroys all of them.
  bool IsAbandoned() const { return onComplete && !screen; }

 protected:
  // For a screen's callbacks, which may come when nobody waits for the display any more.
  template <class Call>
  Action whenDone(Call call) {
    return [self = weak_from_this(), call] {
      if (const auto display = self.lock()) call(*display);
    };
  }
  Action finish() {
    return whenDone([](BaseRewardAsyncDisplay& display) { display.Finish(); });
  }

  Ref<ManagedScreen> screen;

 private:
  Action onComplete;
};

}  // namespace client
