// How components and services hear of a running match: of its events and its callbacks.
//
//   void Scoreboard::OnCreated() {
//     SubscribeToMatch(*this, &Scoreboard::OnScore);          // void OnScore(const EventScore& e)
//     SubscribeToMatch<EventTurnEnded>(*this, [this](const auto& e) { Hide(); }, {.Once = true});
//   }
//
// It ends by itself when the subscriber ends. What a handler throws is logged, and those behind it
// still get the message.
#pragma once

#include <exception>

#include "client/names.h"
#include "engine/scene/tracked.h"
#include "lockstep/session/simulation_callbacks.h"
#include "lockstep/session/simulation_events.h"
#include "simulation/schema/events.h"

namespace client {

namespace internal {
void LogHandlerError(const Tracked* subscriber, const std::exception& error);
}

// The handler in such a form that it throws nothing: others wait behind it.
template <class Message>
std::function<void(const Message&)> Guarded(std::function<void(const Message&)> handler,
                                            Ref<Tracked> subscriber = {}) {
  return [call = std::move(handler), subscriber](const Message& message) {
    try {
      call(message);
    } catch (const std::exception& error) {
      internal::LogHandlerError(subscriber, error);
    }
  };
}

template <class Message>
struct MatchSubscriptionOptions {
  bool Once = false;                                // ends with its first delivery
  std::function<bool(const Message&)> Filter = {};  // only what it accepts
};

template <class Message>
lockstep::EventSubscription SubscribeToMatch(
    Tracked& subscriber, std::type_identity_t<std::function<void(const Message&)>> handler,
    MatchSubscriptionOptions<Message> options = {}) {
  const Ref<Tracked> owner(subscriber);
  const lockstep::Listener listener{&subscriber, [owner] { return owner && owner->IsLive(); }};
  const auto subscribe = [&](auto& messages) {
    return messages.template Subscribe<Message>(listener,
                                                Guarded<Message>(std::move(handler), owner),
                                                {options.Once, std::move(options.Filter)});
  };
  if constexpr (std::derived_from<Message, lockstep::FrameEvent>)
    return subscribe(lockstep::SimulationEvents::Default());
  else
    return subscribe(lockstep::SimulationCallbacks::Default());
}

template <class Object, class Class, class Message>
lockstep::EventSubscription SubscribeToMatch(Object& subscriber,
                                             void (Class::*method)(const Message&),
                                             MatchSubscriptionOptions<Message> options = {}) {
  return SubscribeToMatch<Message>(
      subscriber, [&subscriber, method](const Message& message) { (subscriber.*method)(message); },
      std::move(options));
}

// Ends all of them before the subscriber's own end.
void UnsubscribeFromMatch(const Tracked& subscriber);

}  // namespace client
