/*
 * Holds the inputs of ticks and packs them into a bit stream as differences from tick to tick.
 * Each Serialize serves both directions, the stream deciding whether a field is written or filled.
 * TickLog and its Reader each remember the last full entry of every player and update it by the
 * same rule, so a reader must start at the first tick and skip none.
 */
#include "lockstep/session/tick_input.h"

#include <algorithm>
#include <cstring>

#include "base/error.h"
#include "lockstep/systems/command.h"

namespace lockstep {
namespace {

void CheckSize(size_t size, size_t most, const char* what) {
  if (size > most)
    throw base::Error(base::ErrorKind::Argument, std::string(what) + " has at most " +
                                                     std::to_string(most) + " bytes, not " +
                                                     std::to_string(size));
}

// Returns whether it was the same as before.
bool SerializePlayer(BitBuffer& stream, PlayerInput& player, const PlayerInput& before) {
  // A command or record forces a full entry, because neither is carried on from the tick before.
  // When reading, this value is overwritten by the next line.
  bool isAsBefore = player.Command.empty() && player.Record.empty() &&
                    player.Input == before.Input && player.IsRepeatable == before.IsRepeatable &&
                    player.IsConnected == before.IsConnected;
  stream.Serialize(isAsBefore);
  if (isAsBefore) {
    // The caller may pass in a tick that was used before, so all fields are set, and old commands
    // and records cleared.
    if (!stream.IsWriting()) {
      player.Input = before.Input;
      player.IsRepeatable = before.IsRepeatable;
      player.IsConnected = before.IsConnected;
      player.Command.clear();
      player.Record.clear();
    }
    return true;
  }
  stream.Serialize(player);
  return false;
}

// 256 * 1,048,576 = 268,435,456 bytes.
constexpr size_t MaxLogSize = size_t{256} << 20;

}  // namespace

// ---- one player's

InputBytes::InputBytes(std::span<const std::byte> from) : size(static_cast<uint8_t>(from.size())) {
  // The cast above can cut a longer size, for example 300 to 44, so the check takes the size of
  // the span itself and throws before anything is copied.
  CheckSize(from.size(), MaxInputSize, "an input");
  std::copy(from.begin(), from.end(), bytes.begin());
}

// Compares only the bytes in use; those behind them may hold anything.
bool InputBytes::operator==(const InputBytes& other) const {
  return size == other.size && std::memcmp(bytes.data(), other.bytes.data(), size) == 0;
}

void InputBytes::Serialize(BitBuffer& stream) {
  // Read into a local first, so that size never holds a length greater than the array, even when
  // the check throws.
  uint8_t length = size;
  stream.Serialize(length);
  CheckSize(length, MaxInputSize, "an input");
  size = length;
  stream.SerializeBytes({bytes.data(), size});
}

void PlayerInput::Serialize(BitBuffer& stream) {
  stream.Serialize(Input);
  stream.Serialize(IsRepeatable);
  stream.Serialize(IsConnected);
  bool isAlone = Command.empty() && Record.empty();  // nearly always
  stream.Serialize(isAlone);
  if (isAlone) {
    Command.clear();
    Record.clear();
    return;
  }
  stream.Serialize(Command);
  CheckSize(Command.size(), MaxCommandSize, "a command");
  stream.Serialize(Record);
  CheckSize(Record.size(), MaxRecordSize, "a set-up record");
}

// IsRepeatable is left out, since it only decides what Repeated gives.
bool PlayerInput::IsSameForRules(const PlayerInput& other) const {
  return Input == other.Input && IsConnected == other.IsConnected && Command == other.Command &&
         Record == other.Record;
}

// Command and record are left behind, as they count for one tick only; an input that isn't
// repeatable becomes an empty one.
PlayerInput PlayerInput::Repeated() const {
  PlayerInput next;
  next.IsConnected = IsConnected;
  next.IsRepeatable = IsRepeatable;
  if (IsRepeatable) next.Input = Input;
  return next;
}

// ---- many

TickLog::TickLog(int playerCountIn, int32_t firstTick)
    : playerCount(playerCountIn), first(firstTick), written(BitBuffer::Writer(MaxLogSize)) {}

// For reading only: the writer gets no room, and Add refuses once there are received bytes.
TickLog::TickLog(int playerCountIn, int32_t firstTick, int32_t countIn,
                 std::vector<std::byte> bytes)
    : playerCount(playerCountIn),
      first(firstTick),
      count(countIn),
      written(BitBuffer::Writer(0)),
      received(std::move(bytes)) {}

std::span<const std::byte> TickLog::Bytes() const {
  return received.empty() ? written.Bytes() : std::span<const std::byte>(received);
}

void TickLog::Add(const TickInput& tick) {
  // An empty log that starts at 1 has 0 as its last tick, and so takes tick 1 first.
  if (tick.Tick != LastTick() + 1 || !received.empty())
    throw base::Error(base::ErrorKind::InvalidOperation, "the ticks of a log follow one another");
  for (size_t i = 0; i < static_cast<size_t>(playerCount); ++i) {
    auto& player = const_cast<PlayerInput&>(tick.Players[i]);  // writing only reads it
    if (!SerializePlayer(written, player, last.Players[i])) last.Players[i] = player;
  }
  ++count;
}

TickLog::Reader::Reader(const TickLog& log)
    : stream(BitBuffer::Reader(log.Bytes())),
      playerCount(log.playerCount),
      next(log.FirstTick()),
      last(log.LastTick()) {}

// The stream's place and the remembered players stay as they are, so reading goes on at the first
// new tick.
void TickLog::Reader::Follow(const TickLog& log) {
  stream.GrowTo(log.Bytes());
  last = log.LastTick();
}

// Returns false at the end and leaves the tick untouched; Follow can make more available later.
bool TickLog::Reader::Next(TickInput& tick) {
  if (next > last) return false;
  for (size_t i = 0; i < static_cast<size_t>(playerCount); ++i)
    if (!SerializePlayer(stream, tick.Players[i], before.Players[i]))
      before.Players[i] = tick.Players[i];
  // The number isn't in the stream but counted from the log's first tick.
  tick.Tick = next++;
  return true;
}

}  // namespace lockstep
