// The events of the tick that runs, in the order of their raise. The session takes them out when the tick has ended.
#pragma once

#include <cstddef>
#include <cstring>
#include <memory>
#include <type_traits>
#include <vector>

#include "lockstep/systems/event.h"

namespace lockstep {

class EventQueue {
 public:
  struct Entry {
    int32_t Id;
    uint32_t Hash;
    uint32_t Size;
    FrameEvent* Event;  // an object of the class with that id, good until Clear
  };

  template <class Event>
  Event* Add(const Event& event) {
    static_assert(std::is_trivially_copyable_v<Event>, "events are plain values");
    auto* copy = new (allocate(sizeof(Event))) Event(event);
    entries.push_back({Event::Id, HashOfEvent(event), sizeof(Event), copy});
    return copy;
  }

  // Takes an event over from another queue.
  void AddCopy(const Entry& entry) {
    auto* copy =
        static_cast<FrameEvent*>(std::memcpy(allocate(entry.Size), entry.Event, entry.Size));
    entries.push_back({entry.Id, entry.Hash, entry.Size, copy});
  }

  const std::vector<Entry>& Entries() const { return entries; }
  void Clear() {
    entries.clear();
    block = used = 0;
  }

 private:
  static constexpr size_t BlockSize = 16 * 1024;
  void* allocate(size_t size) {
    size = (size + 15) & ~size_t{15};
    if (used + size > BlockSize) ++block, used = 0;
    if (block == blocks.size()) blocks.push_back(std::make_unique<std::byte[]>(BlockSize));
    void* place = blocks[block].get() + used;
    used += size;
    return place;
  }

  std::vector<Entry> entries;
  std::vector<std::unique_ptr<std::byte[]>> blocks;  // kept from tick to tick
  size_t block = 0;
  size_t used = 0;
};

}  // namespace lockstep
