/*
 * Breaks shaped text into lines and puts its characters, links and cursor gaps into a rectangle
 * whose y grows upwards. NextLine decides where one line ends and EachLine walks through all of
 * them. Measure and Placer both go through EachLine, so with the same options they agree on the
 * lines. Placer measures the height first, because the alignment needs it, and then places line by
 * line, each starting at the bottom of the last. Pieces come in reading order and are put into
 * visible order only here, since that depends on where lines break.
 */
#include "engine/text/text_layout.h"

#include <algorithm>

#include "engine/text/font.h"
#include "engine/text/glyphs.h"
#include "engine/text/reading_order.h"

namespace engine {
namespace {

// Begin and End are indices into Pieces, End being the first one behind the line. Width and Size
// are not yet scaled.
struct LineOfPieces {
  size_t Begin;
  size_t End;
  float Width;  // without the blanks at its end
  float Size;   // of its largest text
};

// The next line, from a piece on.
LineOfPieces NextLine(const ShapedText& text, const LayoutOptions& options, size_t begin) {
  constexpr float rounding = 0.01f;  // a text fits into the width that it asked for
  // Widths of pieces are unscaled, so the room is divided by the scale instead. Without wrapping,
  // the room is so large that in practice only line breaks end a line.
  const float room = options.Wraps ? options.Room.Size.X / options.Scale + rounding : 1e9f;
  LineOfPieces line{begin, begin, 0, 0};
  LineOfPieces best = line;  // up to the last place where it may end
  float way = 0;
  for (size_t i = begin; i < text.Pieces.size(); ++i) {
    const ShapedPiece& piece = text.Pieces[i];
    // Blanks never cause a break; they may stick out. A line takes at least one piece however
    // narrow the room is, or EachLine would never get on.
    if (!piece.IsBlank && way + piece.Width > room && line.End > begin)
      return best.End > begin ? best : line;
    way += piece.Width;
    line.End = i + 1;
    line.Size = std::max(line.Size, piece.Size);
    if (!piece.IsBlank) line.Width = way;
    if (piece.MayEndLine) best = line;
    if (piece.EndsLine) return line;
  }
  return line;
}

// Calls for each line. After a line break at the end there is an empty one.
template <class Call>
void EachLine(const ShapedText& text, const LayoutOptions& options, const Call& call) {
  size_t begin = 0;
  while (begin < text.Pieces.size()) {
    const LineOfPieces line = NextLine(text, options, begin);
    call(line);
    begin = line.End;
  }
  // An empty text gets a line as well, so there is a height and a place for the cursor. It has no
  // piece to take a size from, so the last style gives it.
  if (text.Pieces.empty() || text.Pieces.back().EndsLine)
    call({begin, begin, 0, text.Marked.Styles.back().Size});
}

// For text of size 1; callers multiply by the line's size. It comes from the main font alone, so
// characters from other fonts don't push lines apart.
float LineHeight(const LayoutOptions& options) {
  const Font& font = Fonts::Main();
  return (font.Ascent + font.Descent) * options.LineSpacing * options.Scale;
}

// 0 at the left or upper end, 1 at the other.
float Share(Alignment alignment, int axis) {
  // The alignment counts through three columns, row by row. Value 5 gives 5 % 3 = 2, so 1 across,
  // and 5 / 3 = 1, so 0.5 downwards.
  return static_cast<float>(static_cast<int>(alignment) / (axis == 0 ? 1 : 3) % 3) / 2;
}

class Placer {
 public:
  Placer(const ShapedText& shaped, const LayoutOptions& chosen, TextLayout& result)
      : text(shaped), options(chosen), layout(result) {}

  void Run();

 private:
  void placeLine(const LineOfPieces& line, float top);
  void placePiece(const ShapedPiece& piece, float x);
  void addToLink(const ShapedPiece& piece, float x);

  const ShapedText& text;
  const LayoutOptions& options;
  TextLayout& layout;
  std::vector<uint8_t> levels;
};

void Placer::Run() {
  layout.Characters.clear();
  layout.Lines.clear();
  layout.Gaps.clear();
  layout.Links.clear();
  // Each link gets its entry before any piece is placed, as addToLink finds it by number.
  for (const std::string& id : text.Marked.Links) layout.Links.push_back({id, {}});
  const float height = Measure(text, options).Y;
  const Rect& room = options.Room;
  // With a room of 100 and a text of 40, the middle leaves 30 above it. A text higher than its
  // room makes the difference negative and sticks out at both ends.
  float top = room.Max().Y - (room.Size.Y - height) * Share(options.Align, 1);
  EachLine(text, options, [&](const LineOfPieces& line) {
    placeLine(line, top);
    top = layout.Lines.back().Bottom;
  });
}

void Placer::placeLine(const LineOfPieces& line, float top) {
  const Font& font = Fonts::Main();
  const float height = LineHeight(options) * line.Size;
  const float letters = (font.Ascent + font.Descent) * line.Size * options.Scale;
  const Rect& room = options.Room;
  const float width = line.Width * options.Scale;
  const float left = room.Min.X + (room.Size.X - width) * Share(options.Align, 0);
  // What the line spacing adds is split evenly above and below the letters. With ascent 1, descent
  // 0.25, size 40 and spacing 1.2, the height is 60, the letters take 50 and the baseline lies 5 +
  // 40 = 45 below the top.
  const float baseline = top - (height - letters) / 2 - font.Ascent * line.Size * options.Scale;
  // Must come before any placePiece, which reads the baseline and number of the last line.
  layout.Lines.push_back({baseline, top, top - height, left, left + width});

  // Blanks at the end hang over on the side where reading ends.
  size_t end = line.End;
  while (end > line.Begin && text.Pieces[end - 1].IsBlank) --end;
  levels.clear();
  for (size_t i = line.Begin; i < end; ++i) levels.push_back(text.Pieces[i].Level);
  float x = left;
  // The places count from the line's beginning, not from that of the text.
  for (const uint32_t place : PlacesOnLine(levels)) {
    const ShapedPiece& piece = text.Pieces[line.Begin + place];
    placePiece(piece, x);
    x += piece.Width * options.Scale;
  }
  for (size_t i = end; i < line.End; ++i) {
    placePiece(text.Pieces[i], x);
    x += text.Pieces[i].Width * options.Scale;
  }
  // The gap behind the last character. If the text ends in a line break, it belongs to the empty
  // line after it. That an empty line is tested first also keeps back() from being called without
  // pieces.
  if (line.End == text.Pieces.size() && (line.End == line.Begin || !text.Pieces.back().EndsLine))
    layout.Gaps.push_back({text.Marked.Bytes, static_cast<int>(layout.Lines.size()) - 1, x});
}

void Placer::placePiece(const ShapedPiece& piece, float x) {
  const auto line = static_cast<int>(layout.Lines.size()) - 1;
  const float baseline = layout.Lines.back().Baseline;
  const float size = piece.Size * options.Scale;
  const bool isFromRight = piece.Level % 2;
  // The cursor stands before the character as it is read, which is the right edge where reading
  // goes to the left.
  layout.Gaps.push_back({text.Marked.Characters[piece.FirstCharacter].Byte, line,
                         isFromRight ? x + piece.Width * options.Scale : x});
  addToLink(piece, x);

  const TextStyle& style = text.Marked.Styles[piece.Style];
  for (uint32_t i = piece.FirstGlyph; i < piece.EndGlyph; ++i) {
    const ShapedGlyph& shaped = text.Glyphs[i];
    PlacedCharacter& character = layout.Characters.emplace_back();
    character.Index = static_cast<int>(piece.FirstCharacter);
    character.Line = line;
    character.Baseline = baseline;
    character.Size = size;
    character.Color = options.Color;
    // Offsets already contain the text's size and need only the scale. A glyph's Place is in parts
    // of the size and takes the whole factor below.
    const Vector2 pen = Vector2{x, baseline} + shaped.Offset * options.Scale;
    Rect place;
    if (!shaped.Font) {
      const Sprite& sprite = *text.Marked.Sprites[shaped.Index];
      const Vector2 whole{static_cast<float>(sprite.Texture->Width),
                          static_cast<float>(sprite.Texture->Height)};
      const Rect pixels = sprite.Pixels();
      character.Picture = sprite.Texture;
      character.Uv = {pixels.Min / whole, pixels.Size / whole};
      // Sprites keep their own colours and only fade with the text.
      character.Color = White.WithAlpha(options.Color.A);
      // Its middle is that of a capital letter.
      constexpr float middle = 0.35f;
      const float spriteHeight = size * SpriteHeight;
      // At size 40 the sprite is 48 high and its middle lies 14 above the baseline, so it reaches
      // from -10 to 38.
      place = {pen + Vector2{0, size * middle - spriteHeight / 2},
               {piece.Width * options.Scale, spriteHeight}};
    } else {
      const Glyph& glyph = Glyphs::Get(*shaped.Font, shaped.Index);
      character.Picture = glyph.Page;
      character.Uv = glyph.Uv;
      place = {pen + glyph.Place.Min * size, glyph.Place.Size * size};
      if (shaped.Font->HasPictures())
        character.Color = White.WithAlpha(options.Color.A);
      else if (style.HasColor)
        character.Color = style.Color.WithAlpha(style.Color.A * options.Color.A);
    }
    character.IsVisible = character.Picture && !piece.IsBlank;
    const Vector2 low = place.Min, high = place.Max();
    character.Corners = {low, Vector2{low.X, high.Y}, high, Vector2{high.X, low.Y}};
  }
}

void Placer::addToLink(const ShapedPiece& piece, float x) {
  const int link = text.Marked.Styles[piece.Style].Link;
  if (link < 0) return;
  const TextLine& line = layout.Lines.back();
  const Rect area{{x, line.Bottom}, {piece.Width * options.Scale, line.Top - line.Bottom}};
  std::vector<Rect>& areas = layout.Links[static_cast<size_t>(link)].Areas;
  // Areas on one line have exactly the same bottom, as it is copied from the line. Another bottom
  // therefore means a new line.
  if (areas.empty() || areas.back().Min.Y != area.Min.Y) {
    areas.push_back(area);
    return;
  }
  Rect& last = areas.back();
  // The right edge has to be taken before Min.X moves, because it is counted from there.
  const float right = std::max(last.Max().X, area.Max().X);
  last.Min.X = std::min(last.Min.X, area.Min.X);
  last.Size.X = right - last.Min.X;
}

}  // namespace

Rect TextLayout::Area() const {
  if (Lines.empty()) return {};
  float left = Lines[0].Left, right = Lines[0].Right;
  for (const TextLine& line : Lines) {
    left = std::min(left, line.Left);
    right = std::max(right, line.Right);
  }
  return {{left, Lines.back().Bottom}, {right - left, Lines[0].Top - Lines.back().Bottom}};
}

Vector2 Measure(const ShapedText& text, const LayoutOptions& options) {
  Vector2 size;
  const float height = LineHeight(options);
  EachLine(text, options, [&](const LineOfPieces& line) {
    size.X = std::max(size.X, line.Width * options.Scale);
    size.Y += line.Size * height;
  });
  return size;
}

void Place(const ShapedText& text, const LayoutOptions& options, TextLayout& layout) {
  Placer(text, options, layout).Run();
}

}  // namespace engine
