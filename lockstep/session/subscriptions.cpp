#include "lockstep/session/subscriptions.h"

namespace lockstep {

using internal::Subscriber;
using internal::SubscriberLists;

void EventSubscription::Unsubscribe() {
  if (const auto entry = subscriber.lock()) entry->HasEnded = true;
}

namespace {

bool IsOver(const std::shared_ptr<Subscriber>& subscriber) {
  return subscriber->HasEnded || (subscriber->By.IsLive && !subscriber->By.IsLive());
}

}  // namespace

void SubscriberLists::Add(int kind, std::shared_ptr<Subscriber> subscriber) {
  const auto index = static_cast<size_t>(kind);
  if (index >= byKind.size()) byKind.resize(index + 1);
  auto& list = byKind[index];
  // What is seldom told would gather the listeners of many matches: ended ones go before it grows.
  if (deliveries == 0 && list.size() == list.capacity())
    std::erase_if(list, [](const auto& old) {
      return old->HasEnded || (old->By.IsLive && !old->By.IsLive());
    });
  list.push_back(std::move(subscriber));
}

void SubscriberLists::Remove(const void* listener) {
  if (!listener) return;
  for (auto& list : byKind)
    for (const auto& subscriber : list)
      if (subscriber->By.Object == listener) subscriber->HasEnded = true;
}

void SubscriberLists::Deliver(int kind, const void* message) {
  const auto index = static_cast<size_t>(kind);
  if (index >= byKind.size()) return;
  struct Counter {  // also when a handler throws
    int& Count;
    explicit Counter(int& count) : Count(count) { ++Count; }
    ~Counter() { --Count; }
  };
  {
    const Counter counter(deliveries);
    for (size_t i = 0; i < byKind[index].size(); ++i) {  // it may grow meanwhile
      const std::shared_ptr<Subscriber> subscriber = byKind[index][i];
      if (IsOver(subscriber)) subscriber->HasEnded = true;
      if (subscriber->HasEnded) continue;
      if (subscriber->Filter && !subscriber->Filter(message)) continue;
      if (subscriber->IsOnce) subscriber->HasEnded = true;
      subscriber->Call(message);
    }
  }
  // Who has ended here mostly waits for other messages too, some of which hardly ever come.
  if (deliveries == 0 && std::erase_if(byKind[index], IsOver) > 0)
    for (auto& list : byKind) std::erase_if(list, IsOver);
}

}  // namespace lockstep
