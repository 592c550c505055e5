/*
 * Turns hex text into a colour and back, two digits for each part: red, green, blue, alpha.
 */
#include "engine/math/color.h"

#include <cstdint>

namespace engine {
namespace {

int HexDigit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  if (c >= 'a' && c <= 'f') return c - 'a' + 10;
  if (c >= 'A' && c <= 'F') return c - 'A' + 10;
  return -1;
}

}  // namespace

std::optional<Color> ParseColor(std::string_view text) {
  if (text.starts_with('#')) text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return std::nullopt;
  // Alpha stays 1 when there are only six digits.
  float parts[4] = {0, 0, 0, 1};
  for (size_t i = 0; i < text.size(); i += 2) {
    const int high = HexDigit(text[i]);
    const int low = HexDigit(text[i + 1]);
    if (high < 0 || low < 0) return std::nullopt;
    // "80" is 8 * 16 + 0 = 128, about 0.502.
    parts[i / 2] = static_cast<float>(high * 16 + low) / 255;
  }
  return Color{parts[0], parts[1], parts[2], parts[3]};
}

std::string ToText(Color color) {
  std::string text = "#";
  for (float part : {color.R, color.G, color.B, color.A}) {
    // Clamped first, so that both digits stay within the table; 0.5 rounds to 128, "80".
    const int value = static_cast<int>(std::lround(Clamp01(part) * 255));
    text += "0123456789ABCDEF"[value / 16];
    text += "0123456789ABCDEF"[value % 16];
  }
  return text;
}

}  // namespace engine
