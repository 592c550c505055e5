// Events tell the client what happened in a tick. A game declares one as a plain struct with the number of its kind:
//
//   struct EventMatch : EventOf<36> { int32_t ChainLength; };
//   FIELDS(EventMatch, ChainLength)
//   f.RaiseEvent(EventMatch{{}, chain.Count()});
//
// A tick that runs again may raise the same event again; it is known by its tick, its kind and its hash.
#pragma once

#include <cstdint>

#include "lockstep/frame/hash.h"

namespace lockstep {

class MatchSimulation;

struct FrameEvent {
  int32_t Tick = 0;
  MatchSimulation* Game = nullptr;  // the match that raised it, for the client's use
};

// Kind `id`. A synced one is raised in verified frames only, and so is never taken back.
template <int id, bool isSynced = false>
struct EventOf : FrameEvent {
  static constexpr int Id = id;
  static constexpr bool IsSynced = isSynced;
  static constexpr uint8_t Flags =
      isSynced ? 7 : 6;  // delivered to clients and server; 1 is synced
};

// The prime from which the hash of event kind `id` starts: 37 for 0, 41 for 1, and so on.
constexpr uint32_t EventSeed(int id) {
  uint32_t prime = 37;
  for (int found = 0; found < id;) {
    prime += 2;
    bool isPrime = true;
    for (uint32_t divisor = 3; divisor * divisor <= prime; divisor += 2)
      isPrime &= prime % divisor != 0;
    found += isPrime;
  }
  return prime;
}

// Folds the fields in declared order.
template <class Event>
constexpr uint32_t HashOfEvent(const Event& event) {
  constexpr uint32_t seed = EventSeed(Event::Id);
  uint32_t hash = seed;
  base::ForEachField(
      event, [&](std::string_view, const auto& field) { hash = hash * 31u + HashOf(field); });
  return hash;
}

}  // namespace lockstep
