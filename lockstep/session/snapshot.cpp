/*
 * Packs a frame into one block of bytes and unpacks it again: a header, the memory image, then the
 * records seat by seat. Saving writes the header last, because its sum covers all that follows.
 * Both readers go through CheckedHeader first; only LoadSnapshot also compares the description of
 * the game.
 */
#include "lockstep/session/snapshot.h"

#include <cstring>

#include "base/error.h"
#include "lockstep/game.h"
#include "lockstep/session/tick_input.h"

namespace lockstep {
namespace {

// In front of everything. Raw memory is only good for the very same layout.
struct Header {
  uint64_t Format = 0x31746F687370616E;
  uint64_t Description = 0;
  uint64_t Sum = 0;  // of all that follows the header
  int32_t Tick = 0;
  uint32_t ImageSize = 0;
};

// Takes eight bytes a round and fills up a shorter end with zeros: 20 bytes make rounds of 8, 8
// and 4. Starting from the length tells such an end from one that really holds those zeros.
uint64_t SumOf(std::span<const std::byte> bytes) {
  uint64_t sum = bytes.size();
  while (!bytes.empty()) {
    uint64_t word = 0;
    const size_t size = std::min(bytes.size(), sizeof word);
    std::memcpy(&word, bytes.data(), size);
    sum = (sum ^ word) * 0xD6E8FEB86659FD93ull;
    sum ^= sum >> 29;
    bytes = bytes.subspan(size);
  }
  return sum;
}

Header CheckedHeader(std::span<const std::byte> bytes) {
  Header header;
  const bool isLongEnough = bytes.size() >= sizeof header;
  // Copied, since the bytes need not be aligned for a Header.
  if (isLongEnough) std::memcpy(&header, bytes.data(), sizeof header);
  if (!isLongEnough || header.Format != Header{}.Format)
    throw base::Error("this is no snapshot of a match");
  const auto rest = bytes.subspan(sizeof header);
  // The sum leaves out the header, so ImageSize needs a test of its own: LoadSnapshot cuts the
  // rest at it.
  if (header.Sum != SumOf(rest) || header.ImageSize > rest.size())
    throw base::Error("the snapshot is damaged");
  return header;
}

}  // namespace

// Names and descriptions are folded in index order, so the order of the components counts as well.
uint64_t DescriptionOf(const Game& game) {
  uint64_t description = game.Globals().Description;
  const auto fold = [&](uint64_t value) { description = (description ^ value) * 0x100000001B3ull; };
  for (int i = 0; i < game.Components().Count(); ++i) {
    for (const char c : game.Components()[i].State.Name) fold(static_cast<uint8_t>(c));
    fold(game.Components()[i].State.Description);
  }
  return description;
}

std::vector<std::byte> SaveSnapshot(const FrameCore& f) {
  const MatchContext& context = f.Context();
  BitBuffer records = BitBuffer::Writer(MaxPlayers * (MaxRecordSize + 16));
  for (int seat = 0; seat < MaxPlayers; ++seat) {
    const auto* stamped = context.Players.FindStamped(seat, f.Number());
    // -1 marks a seat without a record at this tick; no bytes follow it, and the loader goes on to
    // the next seat.
    int32_t tick = stamped ? stamped->Tick : -1;
    records.Serialize(tick);
    if (stamped) records.Serialize(stamped->Bytes);
  }
  std::vector<std::byte> bytes(sizeof(Header));
  const std::vector<std::byte> image = f.Memory().Image();
  bytes.insert(bytes.end(), image.begin(), image.end());
  bytes.insert(bytes.end(), records.Bytes().begin(), records.Bytes().end());

  Header header;
  header.Description = DescriptionOf(*context.Game);
  header.Tick = f.Number();
  header.ImageSize = static_cast<uint32_t>(image.size());
  header.Sum = SumOf(std::span(bytes).subspan(sizeof header));
  std::memcpy(bytes.data(), &header, sizeof header);
  return bytes;
}

int32_t TickOfSnapshot(std::span<const std::byte> bytes) { return CheckedHeader(bytes).Tick; }

std::unique_ptr<FrameCore> LoadSnapshot(MatchContext& context, std::span<const std::byte> bytes) {
  const Header header = CheckedHeader(bytes);
  if (header.Description != DescriptionOf(*context.Game))
    throw base::Error("the snapshot comes from another version of the game");
  const auto rest = bytes.subspan(sizeof header);
  auto frame = context.Game->CreateFrame(context);
  // The header's tick isn't covered by the sum either, so it is held against the number in the
  // restored frame.
  if (!frame->Memory().Restore(rest.data(), header.ImageSize) || frame->Number() != header.Tick)
    throw base::Error("the snapshot doesn't hold a frame");

  BitBuffer records = BitBuffer::Reader(rest.subspan(header.ImageSize));
  for (int seat = 0; seat < MaxPlayers; ++seat) {
    int32_t tick = 0;
    records.Serialize(tick);
    if (tick < 0) continue;
    std::vector<std::byte> record;
    records.Serialize(record);
    // Keeps the original tick and bytes beside the parsed record, so that SaveSnapshot can write
    // them again from this context.
    context.Players.Set(seat, {tick, context.Game->ReadPlayer(record), record});
  }
  return frame;
}

}  // namespace lockstep
