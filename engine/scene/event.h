// A list of handlers that are called when something happens.
//
//   Event<int> ScoreChanged;
//   ScoreChanged.Add(this, &ScoreBoard::OnScoreChanged);   // Remove takes the same two
//   ScoreChanged.Add(label, [=](int score) { ... });       // for as long as `label` lives
//   ScoreChanged.Raise(12);
//
// - Handlers are called in order of subscription, over the list as it stood when the raise began.
//   The same one may stand there twice; removing takes the last.
// - One whose owner has ended is skipped. An exception ends the raise and reaches the raiser.
// - An Event may be a field of a component that templates set: "Clicked": [{"object": "../Door",
//   "call": "Open"}]. These calls come before the handlers that code adds.
#pragma once

#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>

#include "engine/scene/steady_list.h"
#include "engine/scene/tracked.h"

namespace engine {

class Operation;

// A call that is written in data: an object, one of the operations of its class (type.h), and what
// is handed to it. Without an argument of its own the operation gets that of the event, if it takes
// one.
struct WiredCall {
  Ref<Tracked> Target;
  const Operation* What = nullptr;
  std::shared_ptr<const void> Argument;

  void Run(const void* eventArgument) const;
};

// Names one subscription.
enum class Subscription : unsigned long {};

template <class... Args>
class Event {
 public:
  using Handler = std::function<void(Args...)>;

  template <class Object, class Class>
  Subscription Add(Object* object, void (Class::*method)(Args...)) {
    return add(
        object, TrackedOf(object),
        [object, method](Args... args) { (object->*method)(static_cast<Args>(args)...); },
        keyOf(method));
  }
  template <class Object, class Class>
  void Remove(Object* object, void (Class::*method)(Args...)) {
    removeLast([object, key = keyOf(method)](const Entry& e) {
      return e.Object == object && e.Method == key;
    });
  }

  // For a function without a name of its own. Without an owner it stays until it is removed.
  Subscription Add(Tracked* owner, Handler handler) {
    return add(owner, owner, std::move(handler), {});
  }
  Subscription Add(Handler handler) { return add(nullptr, nullptr, std::move(handler), {}); }
  void Remove(Subscription id) {
    removeLast([id](const Entry& e) { return e.Id == id; });
  }

  // Forgets all handlers that code has added.
  void Clear() { handlers = {}; }

  void Raise(Args... args) const {
    const void* argument = nullptr;
    if constexpr (sizeof...(Args) == 1) argument = (std::addressof(args), ...);
    const auto calls = handlers.Now();
    for (const WiredCall& call : Wired.Now()) call.Run(argument);
    for (const Entry& entry : calls)
      if (!entry.HasOwner || (entry.Owner && entry.Owner->IsLive())) entry.Call(args...);
  }

  // The calls that data has wired, in its order.
  SteadyList<WiredCall> Wired;

 private:
  using MethodKey = std::array<std::byte, 2 * sizeof(void*)>;
  struct Entry {
    Subscription Id;
    const void* Object;
    MethodKey Method;
    Ref<Tracked> Owner;
    bool HasOwner;
    Handler Call;
  };

  template <class Method>
  static MethodKey keyOf(Method method) {
    static_assert(sizeof(Method) == sizeof(MethodKey));
    MethodKey key;
    std::memcpy(key.data(), &method, sizeof key);
    return key;
  }
  Subscription add(const void* object, Tracked* owner, Handler handler, MethodKey method) {
    const Subscription id{++last};
    auto& list = handlers.Change();
    // An event may outlive many owners: theirs go before the list would grow.
    if (list.size() == list.capacity())
      std::erase_if(list, [](const Entry& e) { return e.HasOwner && !e.Owner; });
    list.push_back({id, object, method, owner, owner != nullptr, std::move(handler)});
    return id;
  }
  template <class Test>
  void removeLast(Test test) {
    auto& list = handlers.Peek();
    for (size_t i = list.size(); i-- > 0;)
      if (test(list[i])) {
        auto& changed = handlers.Change();
        changed.erase(changed.begin() + static_cast<std::ptrdiff_t>(i));
        return;
      }
  }

  SteadyList<Entry> handlers;
  unsigned long last = 0;
};

}  // namespace engine
