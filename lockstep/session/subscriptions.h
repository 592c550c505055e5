// Who wants to be told what. SimulationEvents and SimulationCallbacks are such lists.
//
//   events.Subscribe<EventScore>(Listener{this}, [this](const EventScore& e) { Show(e.Score); });
//   events.Subscribe<EventTurnEnded>(Listener{this}, hide, {.Once = true});
//   events.RemoveListener(this);                     // ends both
//
// Handlers are called in order of subscription. They may subscribe, unsubscribe and destroy
// listeners; one that is added while a message is being delivered still gets that message.
#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <vector>

namespace lockstep {

// Whom a subscription belongs to. It ends with its listener: by RemoveListener, or by itself once
// IsLive answers no.
struct Listener {
  const void* Object = nullptr;
  std::function<bool()> IsLive = {};
};

namespace internal {

struct Subscriber {
  Listener By;
  std::function<void(const void* message)> Call;
  std::function<bool(const void* message)> Filter;
  bool IsOnce = false;
  bool HasEnded = false;
};

class SubscriberLists {
 public:
  void Add(int kind, std::shared_ptr<Subscriber> subscriber);
  void Remove(const void* listener);
  void Deliver(int kind, const void* message);

 private:
  std::vector<std::vector<std::shared_ptr<Subscriber>>> byKind;
  int deliveries = 0;  // under way, one inside the other
};

}  // namespace internal

// Names one subscription, and stays safe to use after it has ended.
class EventSubscription {
 public:
  EventSubscription() = default;
  explicit EventSubscription(std::weak_ptr<internal::Subscriber> of) : subscriber(std::move(of)) {}
  void Unsubscribe();

 private:
  std::weak_ptr<internal::Subscriber> subscriber;
};

// Message classes derive from Base and have an Id, a small number.
template <class Base>
class Subscriptions {
 public:
  template <class Message>
  struct Options {
    bool Once = false;                                // ends with its first delivery
    std::function<bool(const Message&)> Filter = {};  // only what it accepts
  };

  template <std::derived_from<Base> Message>
  EventSubscription Subscribe(Listener listener, std::function<void(const Message&)> handler,
                              Options<Message> options = {}) {
    auto subscriber = std::make_shared<internal::Subscriber>();
    subscriber->By = std::move(listener);
    subscriber->IsOnce = options.Once;
    subscriber->Call = [call = std::move(handler)](const void* message) {
      call(As<Message>(message));
    };
    if (options.Filter)
      subscriber->Filter = [accepts = std::move(options.Filter)](const void* message) {
        return accepts(As<Message>(message));
      };
    lists.Add(Message::Id, subscriber);
    return EventSubscription(subscriber);
  }
  void RemoveListener(const void* object) { lists.Remove(object); }

  template <std::derived_from<Base> Message>
  void Raise(const Message& message) {
    Raise(Message::Id, message);
  }
  void Raise(int id, const Base& message) { lists.Deliver(id, &message); }

 private:
  template <class Message>
  static const Message& As(const void* message) {
    return static_cast<const Message&>(*static_cast<const Base*>(message));
  }
  internal::SubscriberLists lists;
};

}  // namespace lockstep
