// A colour: red, green, blue and alpha from 0 to 1, not premultiplied.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/math/vector.h"

namespace engine {

struct Color {
  float R = 1;
  float G = 1;
  float B = 1;
  float A = 1;

  constexpr bool operator==(const Color&) const = default;
  constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }

  // Part by part: what tweens, tints and gradients need.
  constexpr Color operator+(Color b) const { return {R + b.R, G + b.G, B + b.B, A + b.A}; }
  constexpr Color operator-(Color b) const { return {R - b.R, G - b.G, B - b.B, A - b.A}; }
  constexpr Color operator*(Color b) const { return {R * b.R, G * b.G, B * b.B, A * b.A}; }
  constexpr Color operator*(float s) const { return {R * s, G * s, B * s, A * s}; }
};

inline constexpr Color White{1, 1, 1, 1};
inline constexpr Color Black{0, 0, 0, 1};
inline constexpr Color Clear{0, 0, 0, 0};

// "#FFD800" or "#FFD80080", with or without the "#"; none for any other text.
std::optional<Color> ParseColor(std::string_view text);
// "#FFD800FF"
std::string ToText(Color color);

}  // namespace engine
