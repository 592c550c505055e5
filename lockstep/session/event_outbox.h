// Events on their way to the client. A tick may run several times, and raise an event again that the
// client has seen: it is known by its tick, kind and hash. Two equal events of one tick share these,
// so they are counted: the n-th is delivered when fewer than n were.
#pragma once

#include <cstdint>
#include <vector>

#include "lockstep/session/simulation_events.h"
#include "lockstep/systems/event_queue.h"

namespace lockstep {

class EventOutbox {
 public:
  // `ticks`: how many ticks may be waiting for their verification.
  explicit EventOutbox(int32_t ticks) : slots(static_cast<size_t>(ticks) + 1) {}

  // What the tick has raised this time. A verified tick doesn't come again.
  void Take(const EventQueue& raised, int32_t tick, bool isVerified);
  // What a handler throws reaches the caller; the events behind it come with the next delivery.
  void Deliver(SimulationEvents& to, MatchSimulation& game);
  void Clear();  // also from inside a handler

 private:
  struct Seen {
    int32_t Id;
    uint32_t Hash;
    int32_t Count;
    int32_t Left;  // of them, in the run that is being taken
  };
  struct Slot {
    int32_t Tick = -1;
    std::vector<Seen> Events;
  };

  std::vector<Slot> slots;  // by tick, round and round
  EventQueue waiting;
  std::vector<EventQueue::Entry> order;  // of the waiting ones, the first `ordered`
  size_t ordered = 0;
  size_t delivered = 0;
};

}  // namespace lockstep
