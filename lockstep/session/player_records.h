// The players' set-up records: what each one brings into the match. They are no frame state, but count from one tick
// on, so that a tick run again reads the record that it read before.
#pragma once

#include <array>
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
  struct Stamped {
    int32_t Tick;
    std::shared_ptr<const RuntimePlayerBase> Record;
  };

  void Set(int seat, int32_t tick, std::shared_ptr<const RuntimePlayerBase> record) {
    auto& list = seats[static_cast<size_t>(seat)];
    while (!list.empty() && list.back().Tick >= tick) list.pop_back();
    list.push_back({tick, std::move(record)});
  }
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

  static constexpr int MaxSeats = 6;

 private:
  std::array<std::vector<Stamped>, MaxSeats> seats;
};

}  // namespace lockstep
