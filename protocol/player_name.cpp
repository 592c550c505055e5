/*
 * Judges names by their characters, not their bytes. ForEachCharacter decodes the UTF-8, IsIn
 * looks a character up in a table of ranges, and the two public tests build on both. NameToShow
 * joins these tests to decide whether a name is shown as told or replaced.
 */
#include "protocol/player_name.h"

#include <algorithm>
#include <array>

namespace protocol {
namespace {

struct Range {
  char32_t First, Last;
};

constexpr std::array SteeringSigns = {Range{0x0, 0x1F}, Range{0x7F, 0x9F}, Range{0x202A, 0x202E},
                                      Range{0x2066, 0x2069}};

// All that stands for a space, is drawn as one, or only changes its neighbours.
constexpr std::array InvisibleSigns = {
    Range{0x20, 0x20},       Range{0xA0, 0xA0},       Range{0xAD, 0xAD},
    Range{0x34F, 0x34F},     Range{0x61C, 0x61C},     Range{0x115F, 0x1160},
    Range{0x1680, 0x1680},   Range{0x17B4, 0x17B5},   Range{0x180B, 0x180F},
    Range{0x2000, 0x200F},   Range{0x2028, 0x202F},   Range{0x205F, 0x206F},
    Range{0x2800, 0x2800},   Range{0x3000, 0x3000},   Range{0x3164, 0x3164},
    Range{0xFE00, 0xFE0F},   Range{0xFEFF, 0xFEFF},   Range{0xFFA0, 0xFFA0},
    Range{0xFFF0, 0xFFF8},   Range{0x1BCA0, 0x1BCA3}, Range{0x1D159, 0x1D159},
    Range{0x1D173, 0x1D17A}, Range{0xE0000, 0xE0FFF}};

bool IsIn(const auto& ranges, char32_t character) {
  return std::ranges::any_of(ranges, [&](const Range& range) {
    return range.First <= character && character <= range.Last;
  });
}

// Calls `take` for each character of a text in good UTF-8: JSON and text fields hold no other.
void ForEachCharacter(std::string_view text, auto&& take) {
  // Continuation bytes have the top bits 10. The mask gives 0x80 for them whether char is signed
  // or not.
  const auto isContinued = [&](size_t i) { return i < text.size() && (text[i] & 0xC0) == 0x80; };
  char32_t character = 0;
  for (size_t i = 0; i < text.size(); ++i) {
    const auto byte = static_cast<unsigned char>(text[i]);
    if (isContinued(i)) {
      character = character << 6 | (byte & 0x3F);
    } else {
      // Strips the length bits of a lead byte: for C3 A9 this leaves 3, and the next round makes 3
      // << 6 | 0x29 = 0xE9.
      character = byte & (byte >= 0xF0 ? 0x07 : byte >= 0xE0 ? 0x0F : byte >= 0xC0 ? 0x1F : 0x7F);
    }
    if (!isContinued(i + 1)) take(character);
  }
}

}  // namespace

bool HasSteeringSigns(std::string_view name) {
  bool has = false;
  ForEachCharacter(name, [&](char32_t character) { has |= IsIn(SteeringSigns, character); });
  return has;
}

int32_t VisibleLength(std::string_view name) {
  int32_t length = 0;
  ForEachCharacter(name, [&](char32_t character) {
    if (!IsIn(InvisibleSigns, character)) length += character > 0xFFFF ? 2 : 1;
  });
  return length;
}

std::string NameToShow(const std::string& told) {
  // Both tests are needed: control characters aren't among InvisibleSigns, so three tabs have
  // length 3 and only the first test rejects them. "A B" fails the second, with length 2.
  return HasSteeringSigns(told) || VisibleLength(told) < ShortestName ? "Player" : told;
}

}  // namespace protocol
