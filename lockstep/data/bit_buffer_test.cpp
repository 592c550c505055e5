/*
 * Checks the exact bit layout, the round trip of a record with many kinds of fields, and the
 * errors for missing room or data. Sample and Written supply the record and its bytes, which one
 * test cuts short and another changes at random.
 */
#include "lockstep/data/bit_buffer.h"

#include <gtest/gtest.h>

#include <random>

#include "base/error.h"
#include "lockstep/math/fixed_vector.h"

namespace lockstep {
namespace {

enum class Mode : uint8_t { Score, Battle };

// Goes over by its own Serialize: without an angle it takes a single bit, and Angle keeps its
// default when read.
struct Aim {
  bool HasAngle = false;
  FixedPoint Angle;
  void Serialize(BitBuffer& stream) {
    stream.Serialize(HasAngle);
    if (HasAngle) stream.Serialize(Angle);
  }
  bool operator==(const Aim&) const = default;
};

struct Record {
  int32_t Seed = 0;
  bool IsBot = false;
  Mode Kind = Mode::Score;
  std::optional<std::string> Name;
  std::string Title;
  std::array<uint16_t, 2> Scores{};
  std::vector<uint64_t> Assets;
  std::vector<Aim> Aims;
  std::vector<FixedVector2> Points;
  bool operator==(const Record&) const = default;
};
FIELDS(Record, Seed, IsBot, Kind, Name, Title, Scores, Assets, Aims, Points)

Record Sample() {
  // The fields up to Name take 66 bits, Title 49, Scores 32 and the count of Assets 32, together
  // 179. The 64-bit items so start at bit 3 of a byte and each spans nine bytes.
  return {-2,
          true,
          Mode::Battle,
          std::nullopt,
          "Zoë",
          {1, 513},
          {1, UINT64_MAX},
          {{true, 5}, {}},
          {{1, -1}, {0.5_fp, 0}}};
}

std::vector<std::byte> Written(const Record& record) {
  BitBuffer out = BitBuffer::Writer(8192);
  out.Serialize(record);
  return {out.Bytes().begin(), out.Bytes().end()};
}

TEST(BitBuffer, BitsFollowEachOtherLowOnesFirst) {
  BitBuffer out = BitBuffer::Writer(100);
  bool yes = true;
  uint16_t number = 0x1234;
  Mode mode = Mode::Battle;
  std::optional<std::string> none, text = "A";
  out.Serialize(yes);
  out.Serialize(number);
  out.Serialize(none);
  out.Serialize(text);
  out.Serialize(mode);
  // Backwards: 32 bits of mode, 'A', length 1, a 0 (there is a text), a 1 (there is none),
  // 0x1234, 1.
  const unsigned __int128 bits =
      ((((((unsigned __int128){1} << 8 | 'A') << 16 | 1) << 1 | 0) << 1 | 1) << 16 | 0x1234) << 1 |
      1;
  // 1 + 16 + 1 + (1 + 16 + 8) + 32 bits; the last 5 bits of the tenth byte stay zero.
  ASSERT_EQ(out.Bytes().size(), 10u);  // 75 bits
  for (size_t i = 0; i < 10; ++i)
    EXPECT_EQ(std::to_integer<int>(out.Bytes()[i]), static_cast<int>(bits >> 8 * i & 0xFF)) << i;
}

TEST(BitBuffer, ReadsWhatItWroteAndMissesEveryByteThatIsCutOff) {
  const std::vector<std::byte> bytes = Written(Sample());
  Record read;
  BitBuffer::Reader(bytes).Serialize(read);
  EXPECT_EQ(read, Sample());

  // The last byte holds at least one used bit, so even the longest of these prefixes lacks
  // something.
  for (size_t size = 0; size < bytes.size(); ++size) {
    BitBuffer in = BitBuffer::Reader(std::span(bytes).first(size));
    EXPECT_THROW(in.Serialize(read), base::Error) << size;
  }
}

TEST(BitBuffer, WritesNoMoreThanItMay) {
  BitBuffer out = BitBuffer::Writer(2);
  const uint16_t number = 7;
  const bool flag = true;
  out.Serialize(number);
  // The number has filled both bytes, so the flag would be the 17th bit. It is refused before the
  // vector grows.
  EXPECT_THROW(out.Serialize(flag), base::Error);
  EXPECT_EQ(out.Bytes().size(), 2u);

  // One byte more than a 16-bit length can tell. The writer has room for it, so it is the length
  // check that throws.
  std::string tooLong(65536, 'x');
  EXPECT_THROW(BitBuffer::Writer(1 << 20).Serialize(tooLong), base::Error);
}

TEST(BitBuffer, ACountBeyondTheDataIsRefusedBeforeAnythingIsMade) {
  BitBuffer out = BitBuffer::Writer(100);
  const std::array<uint64_t, 3> items{};
  // Four items need 256 bits, but only 192 follow the count.
  const uint32_t count = 4;  // one more than there are
  out.Serialize(count);
  out.Serialize(items);
  std::vector<uint64_t> read;
  EXPECT_THROW(BitBuffer::Reader(out.Bytes()).Serialize(read), base::Error);
  EXPECT_EQ(read.capacity(), 0u);
}

// Whatever another device sends is read as something, or refused.
TEST(BitBuffer, ChangedBytesAreReadOrRefused) {
  // The fixed seed makes each run try the same changes.
  std::mt19937 random(1);
  const std::vector<std::byte> bytes = Written(Sample());
  int readable = 0, refused = 0;
  for (int i = 0; i < 50'000; ++i) {
    std::vector<std::byte> changed = bytes;
    // Changes 1 to 4 bytes, then about a third of the rounds also cut the end off.
    for (int n = 0; n < 1 + i % 4; ++n) changed[random() % changed.size()] = std::byte(random());
    changed.resize(random() % 3 ? changed.size() : random() % changed.size());
    try {
      Record record, again;
      BitBuffer::Reader(changed).Serialize(record);
      // Records are compared instead of bytes, because different bytes can give the same record:
      // Mode takes 32 bits in the data but keeps only 8 of them.
      BitBuffer::Reader(Written(record)).Serialize(again);
      ASSERT_EQ(record, again);
      ++readable;
    } catch (const base::Error&) {
      ++refused;
    }
  }
  EXPECT_GT(readable, 1000);
  EXPECT_GT(refused, 1000);
}

}  // namespace
}  // namespace lockstep
