// A bag of subscriptions to the running match, for objects that are no components and want to end
// them all at a time of their own. Components use subscribe_to_match.h.
#pragma once

#include <vector>

#include "client/match/subscribe_to_match.h"

namespace client {

class SimEventListener {
 public:
  SimEventListener() = default;
  SimEventListener(const SimEventListener&) = delete;
  SimEventListener& operator=(const SimEventListener&) = delete;
  ~SimEventListener() { Dispose(); }

  template <class T>
  void Subscribe(std::function<void(const T&)> handler) {
    disposables.push_back(
        lockstep::SimulationEvents::Default().Subscribe<T>({}, Guarded<T>(std::move(handler))));
  }
  template <class T>
  void SubscribeCallback(std::function<void(const T&)> handler) {
    disposables.push_back(
        lockstep::SimulationCallbacks::Default().Subscribe<T>({}, Guarded<T>(std::move(handler))));
  }
  // In order of subscription. The bag can be filled again.
  void ClearListeners() {
    for (lockstep::EventSubscription& subscription : disposables) subscription.Unsubscribe();
    disposables.clear();
  }
  void Dispose() { ClearListeners(); }

 private:
  std::vector<lockstep::EventSubscription> disposables;
};

}  // namespace client
