// The players' set-up records: what each one brings into the match. They are no frame state, but
// count from one tick on, so that a tick run again reads the record that it read before.
#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

namespace lockstep {

// The base of a game's record; the game knows its byte form.
struct RuntimePlayerBase {
  virtual ~RuntimePlayerBase() = default;
};

class PlayerRecords {
 public:
  static constexpr int MaxSeats = 6;

  struct Stamped {
    int32_t Tick;  // from which it counts
    std::shared_ptr<const RuntimePlayerBase> Record;
    std::vector<std::byte> Bytes;  // the same in the game's byte form
  };

  // The newest record that counts in that tick, or none before it has come.
  const RuntimePlayerBase* Find(int seat, int32_t tick) const {
    const Stamped* stamped = FindStamped(seat, tick);
    return stamped ? stamped->Record.get() : nullptr;
  }
  const Stamped* FindStamped(int seat, int32_t tick) const {
    if (seat < 0 || seat >= MaxSeats) return nullptr;
    const auto& list = seats[static_cast<size_t>(seat)];
    for (auto i = list.rbegin(); i != list.rend(); ++i)
      if (i->Tick <= tick) return &*i;
    return nullptr;
  }

  // In the place of the one with the same tick, if there was one.
  void Set(int seat, Stamped record) {
    Remove(seat, record.Tick);
    auto& list = seats[static_cast<size_t>(seat)];
    const auto isLater = [&](const Stamped& other) { return other.Tick > record.Tick; };
    list.insert(std::find_if(list.begin(), list.end(), isLater), std::move(record));
  }
  void Remove(int seat, int32_t tick) {
    std::erase_if(seats[static_cast<size_t>(seat)],
                  [=](const Stamped& s) { return s.Tick == tick; });
  }

 private:
  std::array<std::vector<Stamped>, MaxSeats> seats;
};

}  // namespace lockstep
