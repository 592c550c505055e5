// Fonts, and which of them has a character. The files and their order come from TextSettings.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/event.h"
#include "engine/text/distance_field.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// Lengths are fractions of the text's size.
class Font {
 public:
  // None if the file is no font.
  static std::unique_ptr<Font> Open(const std::string& file);
  ~Font();

  float Ascent = 0;
  float Descent = 0;     // below the baseline, positive
  float DigitWidth = 0;  // in which each digit has room
  float DigitGap = 0;    // at most, from a digit to the end of its own room

  bool Has(char32_t character) const;
  // Its lengths are in parts of ShapingSize.
  hb_font_t* ForShaping() const { return shaping; }
  static constexpr int ShapingSize = 1 << 16;

  // A glyph's outline, curves as lines, for letters of so many pixels. Empty for blanks.
  std::vector<Line> Outline(uint32_t glyph, float size) const;

  // Fonts for emoji have pictures instead.
  bool HasPictures() const;
  struct Picture {
    int Width = 0;
    int Height = 0;
    std::vector<uint8_t> Pixels;  // red, green, blue, alpha; not premultiplied, from the bottom
    Vector2 Place;                // of the lower left corner, from the glyph's origin
    float PixelsPerSize = 1;
  };
  Picture PictureOf(uint32_t glyph) const;

 private:
  Font() = default;
  void measureDigits();

  FT_FaceRec_* face = nullptr;
  hb_font_t* shaping = nullptr;
};

class Fonts {
 public:
  // That of all ordinary texts.
  static const Font& Main();
  // The first one that has it; the main one if none has.
  static const Font& For(char32_t character);

  // A folder's distant.txt names fonts that are too large to be there from the start, one a line, with
  // what they have: "Kana.otf 3041-3096 30a1". One is fetched when a text needs it and nothing else has
  // the character.
  static bool IsComingFor(char32_t character);
  // One has come: texts choose their fonts anew.
  static inline Event<> Arrived;
};

}  // namespace engine
