// A delay that can be started anew and called off. It ends with its owner.
//
//   CancellableTimer hint{*this};
//   hint.StartTimer(5, [this] { ShowHint(); });    // and again after each touch
#pragma once

#include "client/core/util/generic_extensions.h"

namespace client {

class CancellableTimer {
 public:
  explicit CancellableTimer(Ref<Component> itsOwner) : owner(std::move(itsOwner)) {}

  void StartTimer(float duration, std::function<void()> onCompleted) {
    if (!owner) return;
    StopTimer();
    timerCoroutine = GenericExtensions::Delay(*owner, duration, std::move(onCompleted));
  }
  void StopTimer() { timerCoroutine.Stop(); }

 private:
  Ref<Component> owner;
  Task<> timerCoroutine;
};

}  // namespace client
