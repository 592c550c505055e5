// Letters as pictures, drawn once when a text first needs them, many on a page.
#pragma once

#include <cstdint>

#include "engine/data/asset.h"
#include "engine/draw/texture.h"
#include "engine/math/rect.h"

namespace engine {

class Font;

struct Glyph {
  Asset<Texture> Page;  // none for blanks
  Rect Place;           // from the pen, in fractions of the text's size
  Rect Uv;
};

class Glyphs {
 public:
  static constexpr int Size = 64;  // of a letter on the page, in pixels

  static const Glyph& Get(const Font& font, uint32_t glyph);
};

}  // namespace engine
