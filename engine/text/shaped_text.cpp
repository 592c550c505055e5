/*
 * Turns a marked text into pieces with glyphs, widths and the places where a line may end, before
 * anything is known about lines. Shape finds the reading levels first, then fonts and scripts,
 * whose choice needs those levels, and only then cuts the text into runs that agree in all of
 * them. Each run goes through HarfBuzz and comes back as one piece per cluster, while sprites and
 * line breaks become pieces of their own. Pieces stand in reading order, but the glyphs of one
 * piece from left to right. The lists of codes, fonts, scripts and levels share their index with
 * Marked.Characters.
 */
#include "engine/text/shaped_text.h"

#include <hb.h>

#include <algorithm>
#include <memory>

#include "engine/text/font.h"
#include "engine/text/reading_order.h"

namespace engine {
namespace {

hb_unicode_funcs_t* Unicode() { return hb_unicode_funcs_get_default(); }

// Marks, joiners and the like stay with the character before them.
bool BelongsToLast(char32_t code) {
  const auto category = hb_unicode_general_category(Unicode(), code);
  return category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
         category == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK ||
         category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK || code == 0x200C ||
         code == 0x200D || (code >= 0xFE00 && code <= 0xFE0F) ||
         (code >= 0x1F3FB && code <= 0x1F3FF);  // skin colours
}

// The line break and the zero-width space 0x200B are named because Unicode doesn't count them as
// space separators. The hard spaces do count, so MayBreak has to deal with them itself.
bool IsBlank(char32_t code) {
  return code == ' ' || code == '\n' || code == 0x200B || code == 0x3000 ||
         hb_unicode_general_category(Unicode(), code) ==
             HB_UNICODE_GENERAL_CATEGORY_SPACE_SEPARATOR;
}

// Scripts that break their lines between any two characters.
bool IsIdeograph(char32_t code) {
  // The two ranges hold punctuation and full-width signs, which many scripts share, so asking for
  // the script wouldn't find them. Hangul isn't here: Korean lines break at blanks.
  const hb_script_t script = hb_unicode_script(Unicode(), code);
  return script == HB_SCRIPT_HAN || script == HB_SCRIPT_HIRAGANA || script == HB_SCRIPT_KATAKANA ||
         (code >= 0x3000 && code <= 0x303F) || (code >= 0xFF00 && code <= 0xFF60);
}

bool IsClosing(char32_t code) {  // what doesn't begin a line
  const auto category = hb_unicode_general_category(Unicode(), code);
  // 0x30FC, the sign for a long vowel, is a letter to Unicode and has to be named.
  return category == HB_UNICODE_GENERAL_CATEGORY_CLOSE_PUNCTUATION ||
         category == HB_UNICODE_GENERAL_CATEGORY_FINAL_PUNCTUATION ||
         category == HB_UNICODE_GENERAL_CATEGORY_OTHER_PUNCTUATION || code == 0x30FC;
}

bool IsOpening(char32_t code) {  // what doesn't end one
  const auto category = hb_unicode_general_category(Unicode(), code);
  return category == HB_UNICODE_GENERAL_CATEGORY_OPEN_PUNCTUATION ||
         category == HB_UNICODE_GENERAL_CATEGORY_INITIAL_PUNCTUATION;
}

// The order of the tests matters. Hard spaces are blanks to IsBlank too, so they must be refused
// before a blank in front allows the break.
bool MayBreak(char32_t before, char32_t after) {
  constexpr char32_t hardSpace = 0xA0, narrowHardSpace = 0x202F, wordJoiner = 0x2060;
  if (IsBlank(after)) return false;  // blanks hang on the line's end
  if (before == hardSpace || before == narrowHardSpace) return false;
  if (before == wordJoiner || after == wordJoiner) return false;
  if (IsBlank(before)) return true;
  const bool isDash = before == '-' || before == 0x2013 || before == 0x2014;
  // A dash lets the line end, except before a digit: "well-known" may part after the dash, "-5"
  // and "10-20" stay whole.
  if (isDash) return after < '0' || after > '9';
  return (IsIdeograph(before) || IsIdeograph(after)) && !IsClosing(after) && !IsOpening(before);
}

class Shaper {
 public:
  ShapedText Shape(MarkedText marked, bool hasEqualDigits);

 private:
  void chooseFonts();
  void useFontWithMark(size_t at);
  // Characters that go through the shaping together.
  void shapeRun(size_t begin, size_t end);
  void addSprite(size_t at);
  ShapedPiece& addPiece(size_t begin, size_t end);
  void fitDigit(ShapedPiece& piece);

  ShapedText text;
  std::u32string codes;
  std::vector<const Font*> fonts;
  std::vector<hb_script_t> scripts;
  std::vector<uint8_t> levels;
  bool equalDigits = false;
  std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer{hb_buffer_create(),
                                                                    hb_buffer_destroy};
};

ShapedText Shaper::Shape(MarkedText marked, bool hasEqualDigits) {
  // The Shaper is used again for the next text, so whatever the last one left has to go first.
  text = {};
  text.Marked = std::move(marked);
  equalDigits = hasEqualDigits;
  codes.clear();
  for (const MarkedCharacter& character : text.Marked.Characters) codes += character.Code;
  levels = ReadingLevels(codes);
  chooseFonts();

  const auto& characters = text.Marked.Characters;
  for (size_t begin = 0, end; begin < codes.size(); begin = end) {
    end = begin + 1;
    if (codes[begin] == SpriteCode) {
      addSprite(begin);
      continue;
    }
    if (codes[begin] == '\n') {
      ShapedPiece& piece = addPiece(begin, end);
      piece.IsBlank = piece.EndsLine = true;
      continue;
    }
    // A run has one font, one script and one direction, as HarfBuzz takes only one of each. A new
    // style ends it too, but not at a mark: that has to be shaped with its letter, and the piece
    // then takes the letter's style.
    while (end < codes.size() && codes[end] != SpriteCode && codes[end] != '\n' &&
           fonts[end] == fonts[begin] && scripts[end] == scripts[begin] &&
           levels[end] == levels[begin] &&
           (characters[end].Style == characters[begin].Style || BelongsToLast(codes[end])))
      ++end;
    shapeRun(begin, end);
  }
  // This needs all pieces, as a break depends on the last character of one and the first of the
  // next. The last piece keeps false, since nothing follows it.
  for (size_t i = 0; i + 1 < text.Pieces.size(); ++i)
    text.Pieces[i].MayEndLine =
        MayBreak(codes[text.Pieces[i].EndCharacter - 1], codes[text.Pieces[i + 1].FirstCharacter]);
  return std::move(text);
}

// Goes forward, because a character may take the font or script of the one before it. Reads
// levels, so they must be there already.
void Shaper::chooseFonts() {
  fonts.resize(codes.size());
  scripts.resize(codes.size());
  for (size_t i = 0; i < codes.size(); ++i) {
    const char32_t code = codes[i];
    scripts[i] = hb_unicode_script(Unicode(), code);
    const bool hasOwnScript = scripts[i] != HB_SCRIPT_COMMON && scripts[i] != HB_SCRIPT_INHERITED;
    // Blanks, digits and signs go with the script before them, so that "word, word" isn't cut into
    // a new run at each sign.
    if (!hasOwnScript) scripts[i] = i > 0 ? scripts[i - 1] : HB_SCRIPT_COMMON;
    if (i > 0 && BelongsToLast(code)) {
      fonts[i] = fonts[i - 1];
      useFontWithMark(i);
    } else if (i > 0 && !hasOwnScript && code < 0x2000 && fonts[i - 1]->Has(code) && levels[i] % 2)
      fonts[i] = fonts[i - 1];  // blanks and signs within a word's own font: it stays in one piece
    else
      fonts[i] = &Fonts::For(code);
  }
  // Signs at the start take the script that follows.
  for (size_t i = codes.size(); i-- > 1;)
    if (scripts[i - 1] == HB_SCRIPT_COMMON) scripts[i - 1] = scripts[i];
}

// Where a letter's font lacks one of its marks, the letter takes the mark's font: they can only be put
// together within one.
void Shaper::useFontWithMark(size_t at) {
  // Only a non-spacing mark that its present font lacks goes on from here.
  const char32_t mark = codes[at];
  if (fonts[at]->Has(mark) ||
      hb_unicode_general_category(Unicode(), mark) != HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK)
    return;
  size_t letter = at;
  while (letter > 0 && BelongsToLast(codes[letter])) --letter;
  // A font may lack the mark and still have the finished letter: a and U+0308 compose to U+00E4.
  // That works only for a mark right behind its letter.
  hb_codepoint_t both = 0;
  if (letter + 1 == at && hb_unicode_compose(Unicode(), codes[letter], mark, &both) &&
      fonts[at]->Has(both))
    return;
  // For also returns a font when none has the character, so Has must be asked. The change covers
  // everything from the letter to the mark, since a run ends where the font changes.
  const Font& other = Fonts::For(mark);
  if (other.Has(mark) && other.Has(codes[letter]))
    std::fill(fonts.begin() + static_cast<std::ptrdiff_t>(letter),
              fonts.begin() + static_cast<std::ptrdiff_t>(at) + 1, &other);
}

// The glyph range starts out empty at the end of Glyphs; the caller adds glyphs and then moves
// EndGlyph. The reference holds only until the next piece is added, which may move the vector.
ShapedPiece& Shaper::addPiece(size_t begin, size_t end) {
  ShapedPiece& piece = text.Pieces.emplace_back();
  piece.FirstCharacter = static_cast<uint32_t>(begin);
  piece.EndCharacter = static_cast<uint32_t>(end);
  piece.FirstGlyph = piece.EndGlyph = static_cast<uint32_t>(text.Glyphs.size());
  piece.Style = text.Marked.Characters[begin].Style;
  piece.Size = text.Marked.Styles[piece.Style].Size;
  piece.Level = levels[begin];
  return piece;
}

void Shaper::addSprite(size_t at) {
  ShapedPiece& piece = addPiece(at, at + 1);
  const uint16_t place = text.Marked.Characters[at].Sprite;
  const Vector2 shape = text.Marked.Sprites[place]->Size();
  // The height is fixed and the width follows the sprite's shape: 64 by 32 at size 40 gives 40 *
  // 1.2 * 64 / 32 = 96. A sprite without height gets no width instead of a division by zero.
  piece.Width = shape.Y > 0 ? piece.Size * SpriteHeight * shape.X / shape.Y : 0;
  text.Glyphs.push_back({nullptr, place, {}});
  piece.EndGlyph = static_cast<uint32_t>(text.Glyphs.size());
}

// Fonts for reading leave much room around some digits, and numbers would fall apart.
void Shaper::fitDigit(ShapedPiece& piece) {
  ShapedGlyph& glyph = text.Glyphs.back();
  const Font& font = *glyph.Font;
  hb_glyph_extents_t ink{};
  if (!hb_font_get_glyph_extents(font.ForShaping(), glyph.Index, &ink)) return;
  // With 6 before the ink, 12 of ink and 6 after it, a gap of 2 moves the glyph by -4 and makes
  // the piece 2 + 12 + 2 = 16 wide. With equal digits of width 20 the ink is centred: 4 on each
  // side, moved by -2.
  const float scale = piece.Size / Font::ShapingSize;
  const float before = static_cast<float>(ink.x_bearing) * scale;
  const float width = static_cast<float>(ink.width) * scale;
  const float after = piece.Width - before - width;
  const float gap = font.DigitGap * piece.Size;
  const float wanted =
      equalDigits ? (font.DigitWidth * piece.Size - width) / 2 : std::min(before, gap);
  glyph.Offset.X += wanted - before;
  piece.Width = wanted + width + (equalDigits ? wanted : std::min(after, gap));
}

void Shaper::shapeRun(size_t begin, size_t end) {
  const Font& font = *fonts[begin];
  hb_buffer_t* run = buffer.get();
  hb_buffer_clear_contents(run);
  // HarfBuzz gets the whole text and the run's part of it. So it sees the neighbours, which decide
  // how Arabic letters join, and its clusters are indices into codes.
  hb_buffer_add_utf32(run, reinterpret_cast<const uint32_t*>(codes.data()),
                      static_cast<int>(codes.size()), static_cast<unsigned>(begin),
                      static_cast<int>(end - begin));
  hb_buffer_set_direction(run, levels[begin] % 2 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_buffer_set_script(run, scripts[begin]);
  hb_buffer_set_language(run, hb_language_from_string("en", -1));
  hb_shape(font.ForShaping(), run, nullptr, 0);

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(run, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(run, &count);
  // From the right, the last characters come first.
  const size_t firstPiece = text.Pieces.size();
  for (unsigned i = 0; i < count;) {
    const uint32_t cluster = infos[i].cluster;
    // Glyphs of one cluster can't be parted and share a piece. Its end is only provisional, as a
    // cluster may cover several characters.
    ShapedPiece& piece = addPiece(cluster, cluster + 1);
    const float scale = piece.Size / Font::ShapingSize;
    piece.IsBlank = IsBlank(codes[cluster]);
    for (; i < count && infos[i].cluster == cluster; ++i) {
      if (infos[i].codepoint == 0 && Fonts::IsComingFor(codes[cluster]))
        continue;  // no box for now
      const Vector2 offset{static_cast<float>(places[i].x_offset) * scale,
                           static_cast<float>(places[i].y_offset) * scale};
      // The offset counts from the piece's left edge, so the advances of the glyphs before it are
      // added.
      text.Glyphs.push_back({&font, infos[i].codepoint, offset + Vector2{piece.Width, 0}});
      piece.Width += static_cast<float>(places[i].x_advance) * scale;
    }
    piece.EndGlyph = static_cast<uint32_t>(text.Glyphs.size());
    if (codes[cluster] >= '0' && codes[cluster] <= '9') fitDigit(piece);
  }
  const auto first = text.Pieces.begin() + static_cast<std::ptrdiff_t>(firstPiece);
  // Only the pieces turn round, into reading order. Their glyph ranges stay as they are, for
  // drawing from left to right.
  if (levels[begin] % 2) std::reverse(first, text.Pieces.end());
  // Each piece reaches to the next one's start, which needs reading order. If three letters from 5
  // on become one ligature, the piece covers 5 to 8.
  for (size_t i = firstPiece; i < text.Pieces.size(); ++i)
    text.Pieces[i].EndCharacter =
        i + 1 < text.Pieces.size() ? text.Pieces[i + 1].FirstCharacter : static_cast<uint32_t>(end);
}

}  // namespace

ShapedText ShapeText(MarkedText text, bool hasEqualDigits) {
  // One Shaper for all calls keeps its buffer and the memory of its lists. Calls must not overlap,
  // as each overwrites them.
  static Shaper shaper;
  return shaper.Shape(std::move(text), hasEqualDigits);
}

}  // namespace engine
