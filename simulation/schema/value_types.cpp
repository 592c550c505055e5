/*
 * Converts inline texts between UTF-8 outside and UTF-16 inside frame state, and compares them.
 * Code units are stored as two bytes, the low one first, whatever the processor's own order is.
 * The template bodies are here, so the sizes in use are instantiated at the end.
 */
#include "simulation/schema/value_types.h"

#include <algorithm>

namespace simulation {
namespace {

// The next code point; bytes that are no UTF-8 become U+FFFD.
char32_t NextCodePoint(std::string_view text, size_t& at) {
  const auto byte = [&](size_t i) { return static_cast<uint8_t>(text[i]); };
  const uint8_t first = byte(at++);
  if (first < 0x80) return first;
  const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
  // The mask keeps the payload bits of the first byte. For C3 BC, more is 1: C3 & 1F = 3, then 3
  // << 6 | 3C = FC, which is "ü".
  char32_t point = first & (0x3F >> more);
  for (int i = 0; i < more; ++i) {
    // The byte that doesn't fit isn't consumed; it begins the next code point.
    if (at >= text.size() || (byte(at) & 0xC0) != 0x80) return 0xFFFD;
    point = point << 6 | (byte(at++) & 0x3F);
  }
  return more == 0 || point > 0x10FFFF || (point >= 0xD800 && point < 0xE000) ? 0xFFFD : point;
}

void AppendUtf8(std::string& text, char32_t point) {
  const auto add = [&](char32_t byte) { text.push_back(static_cast<char>(byte)); };
  if (point < 0x80) return add(point);
  if (point < 0x800) return add(0xC0 | point >> 6), add(0x80 | (point & 0x3F));
  if (point < 0x10000) {
    add(0xE0 | point >> 12);
  } else {
    add(0xF0 | point >> 18);
    add(0x80 | (point >> 12 & 0x3F));
  }
  add(0x80 | (point >> 6 & 0x3F));
  add(0x80 | (point & 0x3F));
}

}  // namespace

template <int Capacity, int Size, uint32_t Seed>
bool InlineText<Capacity, Size, Seed>::TryAssign(std::string_view utf8) {
  *this = InlineText();
  for (size_t at = 0; at < utf8.size();) {
    const char32_t point = NextCodePoint(utf8, at);
    char16_t units[2] = {static_cast<char16_t>(point), 0};
    int count = 1;
    if (point >= 0x10000) {
      // 0xD7C0 is 0xD800 less the 0x40 that 0x10000 >> 10 would add. U+1FAE7 becomes D83E DEE7.
      units[0] = static_cast<char16_t>(0xD7C0 + (point >> 10));
      units[1] = static_cast<char16_t>(0xDC00 + (point & 0x3FF));
      count = 2;
    }
    // Checked for the whole code point, so a pair is never cut in half: with 60 of 62 bytes used,
    // its 4 bytes are left out together.
    if (byteCount + count * 2 > Capacity) return false;
    for (int i = 0; i < count; ++i) {
      bytes[byteCount++] = static_cast<uint8_t>(units[i]);
      bytes[byteCount++] = static_cast<uint8_t>(units[i] >> 8);
    }
  }
  return true;
}

template <int Capacity, int Size, uint32_t Seed>
std::string InlineText<Capacity, Size, Seed>::ToString() const {
  // Serialize checks only the upper limit of byteCount, so an odd one is noticed here.
  if (byteCount % 2) throw base::Error("an inline text has half a character");
  std::string text;
  char32_t high = 0;
  for (int i = 0; i < byteCount; i += 2) {
    const auto unit = static_cast<char32_t>(bytes[i] | bytes[i + 1] << 8);
    if (unit >= 0xD800 && unit < 0xDC00) {
      high = unit;
    } else if (high && unit >= 0xDC00 && unit < 0xE000) {
      // D83E DEE7 gives 0x10000 + 0xF800 + 0x2E7 = 0x1FAE7.
      AppendUtf8(text, 0x10000 + ((high - 0xD800) << 10) + (unit - 0xDC00));
      high = 0;
    } else {
      AppendUtf8(text, unit);
      high = 0;
    }
  }
  return text;
}

template <int Capacity, int Size, uint32_t Seed>
int InlineText<Capacity, Size, Seed>::CompareOrdinal(const uint8_t* a, int aBytes, const uint8_t* b,
                                                     int bBytes) {
  if (aBytes % 2 || bBytes % 2) throw base::Error("an inline text has half a character");
  for (int i = 0; i < std::min(aBytes, bBytes); i += 2) {
    // Whole units are compared, since single bytes would mislead: 0x00FF is stored as FF 00 and
    // 0x0100 as 00 01.
    const int left = a[i] | a[i + 1] << 8;
    const int right = b[i] | b[i + 1] << 8;
    if (left != right) return left < right ? -1 : 1;
  }
  // When one text begins with the other, the shorter comes first.
  return (aBytes > bBytes) - (aBytes < bBytes);
}

// Another size needs its own line here, or its users won't link.
template struct InlineText<62, 62, 67>;
template struct InlineText<64, 66, 71>;

}  // namespace simulation
