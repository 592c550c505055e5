// What a device and its relay say to each other. A message begins with its kind.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "base/error.h"
#include "lockstep/data/bit_buffer.h"
#include "lockstep/session/tick_input.h"

namespace lockstep {

enum class MessageKind : uint8_t { Join, Start, Refusal, Inputs, Ticks, Difference };

// The first thing that a device says on every new connection.
struct JoinMessage {
  static constexpr MessageKind Kind = MessageKind::Join;
  uint64_t Description = 0;  // DescriptionOf the game: all lay out its frame in one way
  int32_t UpdateFPS = 0;
  int32_t PlayerCount = 0;
  uint8_t LocalPlayerCount = 0;
  int32_t LastTick = 0;           // the last that it has verified; 0 at the start of a match
  std::vector<std::byte> Config;  // the match's set-up record
};
FIELDS(JoinMessage, Description, UpdateFPS, PlayerCount, LocalPlayerCount, LastTick, Config)

// All players are there, or the device has come back. The ticks behind its last one follow.
struct StartMessage {
  static constexpr MessageKind Kind = MessageKind::Start;
  std::vector<uint8_t> Seats;  // of the device's players
  int32_t ReceivedTick = 0;    // the last for which an input of theirs has come
  std::vector<std::byte> Config;
};
FIELDS(StartMessage, Seats, ReceivedTick, Config)

// The device can't take part.
struct RefusalMessage {
  static constexpr MessageKind Kind = MessageKind::Refusal;
  std::string Why;
};
FIELDS(RefusalMessage, Why)

// What the device's players do in one tick, and the checksums of the ticks verified since.
struct InputsMessage {
  static constexpr MessageKind Kind = MessageKind::Inputs;
  int32_t Tick = 0;
  std::vector<PlayerInput> Players;
  int32_t FirstChecksumTick = 0;
  std::vector<uint32_t> Checksums;

  void Serialize(BitBuffer& stream);
};

// Verified ticks.
struct TicksMessage {
  static constexpr MessageKind Kind = MessageKind::Ticks;
  int32_t ReceivedTick = 0;  // of the device's own inputs
  // How early the latest of its own inputs came, in microseconds; negative when one was too late.
  int32_t Lead = 0;
  int32_t FirstTick = 0;
  int32_t Count = 0;
  std::vector<std::byte> Ticks;  // a TickLog
};
FIELDS(TicksMessage, ReceivedTick, Lead, FirstTick, Count, Ticks)

// Two devices have come out of this tick with different frames.
struct DifferenceMessage {
  static constexpr MessageKind Kind = MessageKind::Difference;
  int32_t Tick = 0;
};
FIELDS(DifferenceMessage, Tick)

inline constexpr size_t MaxMessageSize = 1 << 20;

template <class Message>
std::vector<std::byte> WriteMessage(const Message& message) {
  BitBuffer stream = BitBuffer::Writer(MaxMessageSize);
  uint8_t kind = static_cast<uint8_t>(Message::Kind);
  stream.Serialize(kind);
  stream.Serialize(message);
  return {stream.Bytes().begin(), stream.Bytes().end()};
}
// Calls `take` with the message as its own type. Throws when the bytes are none.
template <class... Messages, class Take>
void ReadMessage(std::span<const std::byte> bytes, Take&& take) {
  BitBuffer stream = BitBuffer::Reader(bytes);
  uint8_t kind = 0;
  stream.Serialize(kind);
  const auto tryOne = [&]<class Message>(Message message) {
    if (kind != static_cast<uint8_t>(Message::Kind)) return false;
    stream.Serialize(message);
    take(message);
    return true;
  };
  if (!(tryOne(Messages()) || ...))
    throw base::Error("a message of the unknown kind " + std::to_string(kind));
}

}  // namespace lockstep
