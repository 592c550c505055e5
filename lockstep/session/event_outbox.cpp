/*
 * Passes on events from ticks that may run repeatedly, leaving out those already taken. Take
 * compares each run with what its tick's slot remembers and puts the rest into waiting; Deliver
 * sorts these by tick and raises them.
 */
#include "lockstep/session/event_outbox.h"

#include <algorithm>

namespace lockstep {

void EventOutbox::Take(const EventQueue& raised, int32_t tick, bool isVerified) {
  Slot& slot = slots[static_cast<size_t>(tick) % slots.size()];
  if (slot.Tick != tick) {
    slot.Tick = tick;
    slot.Events.clear();
  }
  // Each run starts with the full count to use up. After two equal events, a run with three skips
  // two and takes the third.
  for (Seen& seen : slot.Events) seen.Left = seen.Count;
  for (const EventQueue::Entry& event : raised.Entries()) {
    const auto seen = std::find_if(slot.Events.begin(), slot.Events.end(), [&](const Seen& s) {
      return s.Id == event.Id && s.Hash == event.Hash;
    });
    const bool isKnown = seen != slot.Events.end();
    if (isKnown && seen->Left > 0) {
      --seen->Left;
      continue;
    }
    waiting.AddCopy(event);
    // A verified tick doesn't come again, so there is nothing to remember for it.
    if (isVerified) continue;
    if (isKnown)
      ++seen->Count;
    else
      slot.Events.push_back({event.Id, event.Hash, 1, 0});
  }
}

void EventOutbox::Deliver(SimulationEvents& to, MatchSimulation& game) {
  const auto& raised = waiting.Entries();
  order.insert(order.end(), raised.begin() + static_cast<std::ptrdiff_t>(ordered), raised.end());
  ordered = raised.size();
  // Nearly always in order already: only a verified tick may add to one that ran before.
  const auto isEarlier = [](const EventQueue::Entry& a, const EventQueue::Entry& b) {
    return a.Event->Tick < b.Event->Tick;
  };
  const auto first = order.begin() + static_cast<std::ptrdiff_t>(delivered);
  if (!std::is_sorted(first, order.end(), isEarlier))
    std::stable_sort(first, order.end(), isEarlier);

  while (delivered < order.size()) {
    const EventQueue::Entry event = order[delivered++];  // counted first: a handler may throw
    // After a throw the next call goes on behind this event. The loop goes by index and holds a
    // copy, since a handler may call Clear.
    event.Event->Game = &game;
    to.Raise(event.Id, *event.Event);
  }
  Clear();
}

void EventOutbox::Clear() {
  waiting.Clear();
  order.clear();
  ordered = delivered = 0;
}

}  // namespace lockstep
