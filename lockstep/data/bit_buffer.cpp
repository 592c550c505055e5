/*
 * Packs values into bytes bit by bit and unpacks them with the same calls. Texts and byte runs are
 * broken down into calls of Bits, the one place that moves the position forward. Room is checked
 * before a step touches its bytes, so a step that doesn't fit throws and leaves them alone.
 */
#include "lockstep/data/bit_buffer.h"

#include <algorithm>
#include <cstring>

#include "base/error.h"

namespace lockstep {

BitBuffer BitBuffer::Writer(size_t mostBytes) {
  BitBuffer buffer;
  buffer.writing = true;
  buffer.bitCount = mostBytes * 8;
  // A large limit costs no memory up front; beyond 256 bytes the vector grows as needed.
  buffer.written.reserve(std::min<size_t>(mostBytes, 256));
  return buffer;
}

BitBuffer BitBuffer::Reader(std::span<const std::byte> bytes) {
  BitBuffer buffer;
  buffer.bitCount = bytes.size() * 8;
  buffer.source = bytes;
  return buffer;
}

void BitBuffer::GrowTo(std::span<const std::byte> bytes) {
  // The position stays, so reading goes on at the same bit.
  bitCount = bytes.size() * 8;
  source = bytes;
}

void BitBuffer::Clear() {
  position = 0;
  written.clear();
}

void BitBuffer::need(uint64_t bits) const {
  if (bits <= BitsLeft()) return;
  throw base::Error((writing ? "No room for the data: " : "The data ends too early: ") +
                    std::to_string(bits) + " bits are needed, " + std::to_string(BitsLeft()) +
                    " are left");
}

void BitBuffer::failConstant() {
  throw base::Error(base::ErrorKind::InvalidOperation, "A constant can't be read into");
}

uint64_t BitBuffer::Bits(uint64_t value, int count) {
  const auto total = static_cast<size_t>(count);
  need(total);
  // At position 17, 16 bits start in byte 2 at offset 1 and touch 3 bytes.
  const size_t first = position / 8, offset = position % 8, size = (offset + total + 7) / 8;
  position += total;
  // A count of 0 would shift by 64, which is undefined.
  const uint64_t mask = ~uint64_t{0} >> (64 - total);

  // The first 8 bytes, and what the offset pushes into a ninth.
  if (writing) {
    // New bytes come as zeros, which the |= below relies on; a half-filled last byte keeps its
    // bits.
    written.resize(first + size);
    std::byte* bytes = written.data() + first;
    const uint64_t low = (value & mask) << offset;
    for (size_t i = 0; i < std::min<size_t>(size, 8); ++i)
      bytes[i] |= static_cast<std::byte>(low >> i * 8);
    // Nine bytes need an offset of at least 1, so this shift stays below 64.
    if (size > 8) bytes[8] = static_cast<std::byte>((value & mask) >> (64 - offset));
    return value;
  }
  uint64_t low = 0;
  for (size_t i = 0; i < std::min<size_t>(size, 8); ++i)
    low |= std::to_integer<uint64_t>(source[first + i]) << i * 8;
  low >>= offset;
  if (size > 8) low |= std::to_integer<uint64_t>(source[first + 8]) << (64 - offset);
  return low & mask;
}

void BitBuffer::SerializeBytes(std::span<std::byte> bytes) {
  need(bytes.size() * 8);
  for (std::byte& byte : bytes) byte = static_cast<std::byte>(Bits(static_cast<uint64_t>(byte), 8));
}

void BitBuffer::Serialize(std::optional<std::string>& text) {
  bool isNone = !text;
  Serialize(isNone);
  if (isNone) {
    text.reset();
    return;
  }
  uint16_t length = 0;
  if (writing) {
    if (text->size() > UINT16_MAX)
      throw base::Error("The text is too long: " + std::to_string(text->size()) + " bytes");
    length = static_cast<uint16_t>(text->size());
  }
  Serialize(length);
  if (!writing) {
    // The length comes from the data, so it is checked before the text is allocated.
    need(uint64_t{length} * 8);
    text.emplace(length, '\0');
  }
  SerializeBytes(std::as_writable_bytes(std::span(*text)));
}

}  // namespace lockstep
