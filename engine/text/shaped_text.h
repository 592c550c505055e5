// A text with the glyphs that show it. What remains is to put them on lines, which may be done
// again and again for other widths.
#pragma once

#include "engine/text/markup.h"

namespace engine {

class Font;

struct ShapedGlyph {
  const engine::Font* Font = nullptr;  // none for a sprite
  uint32_t Index = 0;                  // of the font, or in Sprites
  Vector2 Offset;                      // from the pen
};

// What can't be parted: a character with its marks, a ligature. Lengths are in units.
struct ShapedPiece {
  uint32_t FirstCharacter = 0;
  uint32_t EndCharacter = 0;
  uint32_t FirstGlyph = 0;
  uint32_t EndGlyph = 0;  // from left to right
  float Width = 0;
  float Size = 0;
  uint16_t Style = 0;
  uint8_t Level = 0;  // see reading_order.h
  bool IsBlank = false;
  bool EndsLine = false;    // a line break
  bool MayEndLine = false;  // a line may end behind it
};

// Of a sprite, in parts of the text's size.
inline constexpr float SpriteHeight = 1.2f;

struct ShapedText {
  MarkedText Marked;
  std::vector<ShapedPiece> Pieces;  // as they are read
  std::vector<ShapedGlyph> Glyphs;
};

ShapedText ShapeText(MarkedText text, bool hasEqualDigits);

}  // namespace engine
