// What the players contribute to one tick. Once a tick is verified, all devices hold the same.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "lockstep/data/bit_buffer.h"

namespace lockstep {

inline constexpr int MaxPlayers = 6;
inline constexpr size_t MaxInputSize = 120;    // bytes, in the game's own form
inline constexpr size_t MaxRecordSize = 8192;  // of a player's set-up record

// An input's bytes, held without a place on the heap: there is one for every player and tick.
class InputBytes {
 public:
  InputBytes() = default;
  explicit InputBytes(std::span<const std::byte> from);  // throws when it is too long

  std::span<const std::byte> Bytes() const { return {bytes.data(), size}; }
  bool operator==(const InputBytes& other) const;
  void Serialize(BitBuffer& stream);

 private:
  uint8_t size = 0;
  std::array<std::byte, MaxInputSize> bytes;
};

struct PlayerInput {
  InputBytes Input;           // empty: the player does nothing
  bool IsRepeatable = false;  // may stand in for the next one when that is missing
  bool IsConnected = true;
  std::vector<std::byte> Command;  // at most one; empty for none
  std::vector<std::byte> Record;   // a new set-up record, which counts from this tick on

  void Serialize(BitBuffer& stream);

  // Whether the rules would notice a difference.
  bool IsSameForRules(const PlayerInput& other) const;
  // What stands in for the next input while that is unknown.
  PlayerInput Repeated() const;
};

struct TickInput {
  int32_t Tick = 0;
  std::array<PlayerInput, MaxPlayers> Players;
};

// Ticks one after the other, in the few bytes that say what has changed from one to the next. This
// is how ticks travel, and how a whole match is kept.
class TickLog {
 public:
  explicit TickLog(int playerCount, int32_t firstTick = 1);
  TickLog(int playerCount, int32_t firstTick, int32_t count, std::vector<std::byte> bytes);

  int32_t FirstTick() const { return first; }
  int32_t LastTick() const { return first + count - 1; }
  int PlayerCount() const { return playerCount; }
  std::span<const std::byte> Bytes() const;

  void Add(const TickInput& tick);  // the one after the last

  // Gives the ticks in their order. Throws when the bytes are no ticks.
  class Reader {
   public:
    explicit Reader(const TickLog& log);
    bool Next(TickInput& tick);
    // Goes on with what the same log has got since.
    void Follow(const TickLog& log);

   private:
    BitBuffer stream;
    int playerCount;
    int32_t next, last;
    TickInput before;
  };

 private:
  int playerCount;
  int32_t first, count = 0;
  BitBuffer written;
  std::vector<std::byte> received;  // instead, in a log that came as bytes
  TickInput last;
};

}  // namespace lockstep
