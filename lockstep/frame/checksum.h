// The checksum of frame state: 64 bits, mixed value by value, never over padding or addresses. Lists count by content.
#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <string_view>
#include <type_traits>

#include "lockstep/frame/list.h"

namespace lockstep {

class Checksum {
 public:
  explicit Checksum(FrameMemory& memoryIn) : memory(memoryIn) {}

  uint64_t Result() const {
    uint64_t sum = 0;
    for (const uint64_t lane : lanes) sum = Mixed(sum, lane);
    return sum ^ sum >> 32;
  }

  // Three lanes take turns: a multiplication needn't wait for the one before it.
  void Mix(uint64_t value) {
    const uint64_t mixed = Mixed(lanes[0], value);
    lanes[0] = lanes[1];
    lanes[1] = lanes[2];
    lanes[2] = mixed;
  }

  template <class T>
  requires(!std::same_as<T, uint64_t>) void Mix(const T& value) {
    if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      Mix(static_cast<uint64_t>(value));
    } else {
      base::ForEachField(value, [&](std::string_view, const auto& field) { Mix(field); });
    }
  }
  void Mix(FrameBool value) { Mix(static_cast<uint64_t>(value.Value)); }
  void Mix(EntityHandle e) {
    Mix(static_cast<uint64_t>(e.Index) << 32 | static_cast<uint32_t>(e.Version));
  }
  void Mix(PlayerHandle player) { Mix(static_cast<uint64_t>(player.Raw)); }
  void Mix(AssetUid uid) { Mix(uid.Value); }
  template <class Asset, uint32_t Seed>
  void Mix(const AssetRef<Asset, Seed>& reference) {
    Mix(reference.Id.Value);
  }
  template <class T>
  void Mix(FrameListHandle<T> handle) {
    Mix(static_cast<uint64_t>(handle.IsAllocated()));
    if (!handle.IsAllocated()) return;
    const FrameList<T> list(memory, handle);
    Checksum own = *this;  // a copy stays in registers, however much there is to mix
    own.Mix(static_cast<uint64_t>(list.Count()));
    for (const T& item : list) own.Mix(item);
    std::copy(std::begin(own.lanes), std::end(own.lanes), lanes);
  }
  template <class T, int N>
  void Mix(const InlineArray<T, N>& values) {
    for (const T& item : values) Mix(item);
  }

 private:
  static uint64_t Mixed(uint64_t sum, uint64_t value) {
    return (std::rotl(sum, 23) ^ value) * 0xD6E8FEB86659FD93ull;
  }

  FrameMemory& memory;
  uint64_t lanes[3] = {0x243F6A8885A308D3ull, 0x13198A2E03707344ull, 0xA4093822299F31D0ull};
};

}  // namespace lockstep
