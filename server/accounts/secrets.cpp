/*
 * Turns random bytes and SHA-256 digests into text and numbers; the source of chance is passed in,
 * so a caller can replace the system's.
 */
#include "server/accounts/secrets.h"

#include <sha2.h>
#include <sys/random.h>

#include <array>
#include <vector>

#include "base/error.h"

namespace server {
namespace {

std::string ToText(std::span<const std::byte> bytes) {
  std::string text;
  for (const std::byte byte : bytes)
    for (const int shift : {4, 0}) text += "0123456789abcdef"[int(byte) >> shift & 15];
  return text;
}

}  // namespace

void FillWithChance(std::span<std::byte> bytes) {
  if (getentropy(bytes.data(), bytes.size()) != 0)  // up to 256 bytes
    throw base::Error("the system gives no random bytes");
}

std::string RandomText(const Chance& chance, size_t count) {
  std::vector<std::byte> bytes(count);
  chance(bytes);
  return ToText(bytes);
}

int32_t RandomBelow(const Chance& chance, int32_t count) {
  std::array<std::byte, 4> bytes;
  chance(bytes);
  uint64_t value = 0;
  for (const std::byte byte : bytes) value = value << 8 | uint64_t(byte);
  // value is below 2^32, so the result stays below count: 0x80000000, half of the range, gives 3
  // for a count of 6. The product needs the 64 bits.
  return static_cast<int32_t>(value * static_cast<uint64_t>(count) >> 32);
}

std::string HashOf(std::string_view text) {
  SHA2_CTX context;
  SHA256Init(&context);
  SHA256Update(&context, reinterpret_cast<const uint8_t*>(text.data()), text.size());
  std::array<uint8_t, SHA256_DIGEST_LENGTH> digest;
  SHA256Final(digest.data(), &context);
  return ToText(std::as_bytes(std::span(digest)));
}

}  // namespace server
