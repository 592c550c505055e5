/*
 * Opens fonts with FreeType and HarfBuzz, turns their glyphs into lines or pictures, and finds a
 * font for each character. Fonts::For asks the files in the order of the chain, which FindFiles
 * builds at first use, and remembers each answer in Found. If no file has the character, FetchFor
 * asks for a distant font, and the main font stands in. When that file comes, TakeIn adds it to
 * the chain, forgets the answers and raises Arrived, so that texts ask again.
 */
#include "engine/text/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ft.h>

#include <algorithm>
#include <bitset>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <unordered_map>

#include "base/error.h"
#include "engine/device/platform.h"
#include "engine/text/text_settings.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

FT_Library Library() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made) != 0) throw base::Error("FreeType doesn't start");
    return made;
  }();
  return library;
}

constexpr int OutlineSize = 1024;  // pixels; outlines and advances are measured at that size

// Turns curves into lines that stray less than anyone can see.
struct Flattening {
  std::vector<Line> Lines;
  Vector2 Now;
  float Scale;

  Vector2 Point(const FT_Vector* at) const {
    return {static_cast<float>(at->x) * Scale, static_cast<float>(at->y) * Scale};
  }
  void To(Vector2 next) {
    if (next != Now) Lines.push_back({Now, next});
    Now = next;
  }
  template <class Curve>
  void Along(float length, const Curve& curve) {
    // The length is that of the way along the control points, in pixels of the letter to be drawn,
    // and never shorter than the curve itself. A length of 4 gives 3 steps, 100 gives 15.
    const int steps = std::clamp(static_cast<int>(std::sqrt(length) * 1.5f), 2, 16);
    for (int i = 1; i <= steps; ++i) To(curve(static_cast<float>(i) / static_cast<float>(steps)));
  }
};

// Adds no line. FreeType goes back to a contour's start by itself, so the outline is closed, as
// DrawDistances needs it. A result other than 0 would end its walk.
int MoveTo(const FT_Vector* to, void* user) {
  auto& flat = *static_cast<Flattening*>(user);
  flat.Now = flat.Point(to);
  return 0;
}
int LineTo(const FT_Vector* to, void* user) {
  auto& flat = *static_cast<Flattening*>(user);
  flat.To(flat.Point(to));
  return 0;
}
int ConicTo(const FT_Vector* by, const FT_Vector* to, void* user) {
  auto& flat = *static_cast<Flattening*>(user);
  const Vector2 a = flat.Now, b = flat.Point(by), c = flat.Point(to);
  flat.Along((b - a).Length() + (c - b).Length(),
             [=](float t) { return Lerp(Lerp(a, b, t), Lerp(b, c, t), t); });
  return 0;
}
int CubicTo(const FT_Vector* by, const FT_Vector* then, const FT_Vector* to, void* user) {
  auto& flat = *static_cast<Flattening*>(user);
  const Vector2 a = flat.Now, b = flat.Point(by), c = flat.Point(then), d = flat.Point(to);
  flat.Along((b - a).Length() + (c - b).Length() + (d - c).Length(), [=](float t) {
    const Vector2 middle = Lerp(b, c, t);
    return Lerp(Lerp(Lerp(a, b, t), middle, t), Lerp(middle, Lerp(c, d, t), t), t);
  });
  return 0;
}

}  // namespace

std::unique_ptr<Font> Font::Open(const std::string& file) {
  FT_Face face = nullptr;
  if (FT_New_Face(Library(), file.c_str(), 0, &face) != 0) return nullptr;
  // From here on the font owns the face, so its destructor also frees it when there is no usable
  // size.
  std::unique_ptr<Font> font(new Font);
  font->face = face;
  if (FT_IS_SCALABLE(face)) {
    FT_Set_Pixel_Sizes(face, 0, OutlineSize);
  } else if (face->num_fixed_sizes > 0) {
    FT_Select_Size(face, face->num_fixed_sizes - 1);
  } else {
    return nullptr;
  }
  hb_face_t* tables = hb_ft_face_create_referenced(face);
  font->shaping = hb_font_create(tables);
  hb_font_set_scale(font->shaping, ShapingSize, ShapingSize);
  // The HarfBuzz objects hold references of their own: shaping keeps tables, and tables keeps the
  // face.
  hb_face_destroy(tables);
  // FreeType gives these lengths in 64ths of a pixel, so they are divided by the size in the same
  // unit: 49152 at 1024 pixels makes 0.75.
  const auto size = static_cast<float>(face->size->metrics.y_ppem) * 64;
  font->Ascent = static_cast<float>(face->size->metrics.ascender) / size;
  font->Descent = static_cast<float>(-face->size->metrics.descender) / size;
  font->measureDigits();
  return font;
}

Font::~Font() {
  if (shaping) hb_font_destroy(shaping);
  if (face) FT_Done_Face(face);
}

// A zero is the measure.
void Font::measureDigits() {
  // Zero has to come first, as it sets the gap for the others. With an advance of 0.56 and ink of
  // 0.48 the gap is 0.04, and a digit with ink of 0.54 widens the room to 0.58. If a digit is
  // missing, what was measured until then stays.
  for (char32_t digit = '0'; digit <= '9'; ++digit) {
    hb_codepoint_t glyph = 0;
    hb_glyph_extents_t ink{};
    if (!hb_font_get_nominal_glyph(shaping, digit, &glyph) ||
        !hb_font_get_glyph_extents(shaping, glyph, &ink))
      return;
    const float width = static_cast<float>(ink.width) / ShapingSize;
    if (digit == '0') {
      DigitWidth = static_cast<float>(hb_font_get_glyph_h_advance(shaping, glyph)) / ShapingSize;
      DigitGap = (DigitWidth - width) / 2;
    }
    DigitWidth = std::max(DigitWidth, width + DigitGap);
  }
}

bool Font::Has(char32_t character) const { return FT_Get_Char_Index(face, character) != 0; }
bool Font::HasPictures() const { return FT_HAS_FIXED_SIZES(face) && !FT_IS_SCALABLE(face); }

// Loading a glyph replaces the last one in the face's single slot, so neither this nor PictureOf
// may run on one font from two threads, though both are const.
std::vector<Line> Font::Outline(uint32_t glyph, float size) const {
  if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
      face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
    return {};
  const FT_Outline_Funcs steps{MoveTo, LineTo, ConicTo, CubicTo, 0, 0};
  // Outlines come in 64ths of a pixel at 1024 pixels, so for letters of 64 pixels 65536 units
  // become 64.
  Flattening flat{{}, {}, size / (OutlineSize * 64)};
  FT_Outline_Decompose(&face->glyph->outline, &steps, &flat);
  return std::move(flat.Lines);
}

Font::Picture Font::PictureOf(uint32_t glyph) const {
  Picture picture;
  if (FT_Load_Glyph(face, glyph, FT_LOAD_COLOR) != 0) return picture;
  const FT_GlyphSlot slot = face->glyph;
  const FT_Bitmap& bitmap = slot->bitmap;
  if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return picture;
  picture.Width = static_cast<int>(bitmap.width);
  picture.Height = static_cast<int>(bitmap.rows);
  picture.Place = {static_cast<float>(slot->bitmap_left),
                   static_cast<float>(slot->bitmap_top - picture.Height)};
  picture.PixelsPerSize = static_cast<float>(face->size->metrics.y_ppem);
  for (int y = picture.Height - 1; y >= 0; --y)
    for (int x = 0; x < picture.Width; ++x) {
      const uint8_t* pixel = bitmap.buffer + y * bitmap.pitch + x * 4;
      const uint8_t alpha = pixel[3];
      // FreeType's colours are blue first and premultiplied. The order and the division undo that:
      // 64 at an alpha of 128 becomes 127. Where alpha is 0 there is nothing to divide by.
      for (const size_t part : {2, 1, 0})
        picture.Pixels.push_back(
            alpha ? static_cast<uint8_t>(std::min(255, pixel[part] * 255 / alpha)) : uint8_t{0});
      picture.Pixels.push_back(alpha);
    }
  return picture;
}

// --- Which font

namespace {

constexpr char32_t LastCharacter = 0x10FFFF;

struct FontFile {
  std::string Path;
  std::unique_ptr<Font> Opened;
  bool IsKnown = false;
  // Where it has any characters, in blocks of 256: few files have to stay open.
  std::bitset<(LastCharacter >> 8) + 1> Blocks;
};

struct DistantFont {
  std::string Path;
  std::vector<std::pair<char32_t, char32_t>> Characters;  // from each first to its last
  bool IsComing = false;

  bool Has(char32_t character) const {
    return std::any_of(Characters.begin(), Characters.end(), [=](const auto& range) {
      return range.first <= character && character <= range.second;
    });
  }
};

struct FontChain {
  std::vector<FontFile> Files;
  std::vector<DistantFont> Distant;
  // Points at fonts that Files owns. They stay in place when that vector grows, as each is held by
  // pointer.
  std::unordered_map<char32_t, const Font*> Found;
};
std::unique_ptr<FontChain> chain;

const FrameHook shutdown(Phase::Shutdown, [] { chain.reset(); });

bool Matches(std::string_view name, std::string_view pattern) {
  const size_t star = pattern.find('*');
  if (star == std::string_view::npos) return name == pattern;
  const std::string_view end = pattern.substr(star + 1);
  // The length is checked so that start and end can't share letters: "ab*ba" doesn't match "aba".
  return name.size() >= pattern.size() - 1 && name.starts_with(pattern.substr(0, star)) &&
         name.ends_with(end);
}

void ReadDistant(const std::string& folder, std::vector<DistantFont>& fonts) {
  std::ifstream list(folder + "/distant.txt");
  for (std::string line; std::getline(list, line);) {
    std::istringstream words(line);
    std::string word;
    words >> word;
    DistantFont& font = fonts.emplace_back(DistantFont{folder + "/" + word, {}});
    while (words >> word) {
      char* end = nullptr;
      const auto first = static_cast<char32_t>(std::strtoul(word.c_str(), &end, 16));
      // In "3041-3096" strtoul stops at the hyphen and the last one is read behind it; "30a1"
      // alone is a range of one.
      const auto last =
          *end == '-' ? static_cast<char32_t>(std::strtoul(end + 1, nullptr, 16)) : first;
      font.Characters.emplace_back(first, last);
    }
  }
}

std::unique_ptr<FontChain> FindFiles() {
  std::vector<std::pair<std::string, std::string>> files;  // names and paths
  for (const std::string& folder : TextSettings::Get().FontFolders) {
    std::error_code error;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, error)) {
      const std::string& path = entry.path().native();
      if (path.ends_with(".ttf") || path.ends_with(".otf") || path.ends_with(".ttc"))
        files.emplace_back(path.substr(path.rfind('/') + 1), path);
    }
  }
  // Folders list their files in no set order. Sorted, the files that one pattern takes come by
  // name; a file goes to the first pattern that matches, which empties its path for the later
  // ones.
  std::sort(files.begin(), files.end());
  auto found = std::make_unique<FontChain>();
  for (const std::string& pattern : TextSettings::Get().Fonts)
    for (auto& [name, path] : files)
      if (!path.empty() && Matches(name, pattern))
        found->Files.emplace_back().Path = std::exchange(path, {});
  for (const std::string& folder : TextSettings::Get().FontFolders)
    ReadDistant(folder, found->Distant);
  return found;
}

const Font* FindIn(FontFile& file, char32_t character) {
  if (!file.IsKnown) {
    file.IsKnown = true;
    if (FT_Face face = nullptr; FT_New_Face(Library(), file.Path.c_str(), 0, &face) == 0) {
      FT_UInt glyph;
      // Setting the low byte to FF jumps to the next block, so one character is looked at in each:
      // after 41 comes the first one from 100 on, in hexadecimal.
      for (FT_ULong has = FT_Get_First_Char(face, &glyph); glyph != 0;
           has = FT_Get_Next_Char(face, has | 0xFF, &glyph))
        if (has <= LastCharacter) file.Blocks.set(has >> 8);
      FT_Done_Face(face);
    }
  }
  // The character must not be above LastCharacter, or there is no such block; Fonts::For sees to
  // that.
  if (!file.Blocks[character >> 8]) return nullptr;
  if (!file.Opened) file.Opened = Font::Open(file.Path);
  return file.Opened && file.Opened->Has(character) ? file.Opened.get() : nullptr;
}

FontChain& Chain() {
  if (!chain) chain = FindFiles();
  return *chain;
}

void TakeIn(const std::string& path, bool hasCome) {
  // The file may come after shutdown, when there is no chain any more.
  if (!chain) return;
  const auto font = std::ranges::find(chain->Distant, path, &DistantFont::Path);
  if (font == chain->Distant.end()) return;
  font->IsComing = false;
  chain->Found.clear();  // where it can't be had now, the next text tries again
  if (!hasCome) return;
  chain->Distant.erase(font);
  // At the end of the chain it takes no character from the files before it.
  chain->Files.emplace_back().Path = path;
  Fonts::Arrived.Raise();
}

void FetchFor(char32_t character) {
  const auto font = std::ranges::find_if(
      chain->Distant, [=](const DistantFont& one) { return one.Has(character); });
  // Once set, the flag keeps further characters from fetching the same file until TakeIn clears
  // it.
  if (font == chain->Distant.end() || std::exchange(font->IsComing, true)) return;
  FetchFile(font->Path, [path = font->Path](bool hasCome) { TakeIn(path, hasCome); });
}

}  // namespace

bool Fonts::IsComingFor(char32_t character) {
  return std::ranges::any_of(Chain().Distant, [=](const DistantFont& font) {
    return font.IsComing && font.Has(character);
  });
}

const Font& Fonts::Main() {
  for (FontFile& file : Chain().Files) {
    if (!file.Opened) file.Opened = Font::Open(file.Path);
    if (file.Opened) return *file.Opened;
  }
  throw base::Error("There is no font in the folders that the text settings name");
}

const Font& Fonts::For(char32_t character) {
  const auto [entry, isNew] = Chain().Found.try_emplace(character, nullptr);
  if (!isNew) return *entry->second;
  entry->second = &Main();
  if (character > LastCharacter) return Main();
  for (FontFile& file : Chain().Files)
    if (const Font* font = FindIn(file, character)) return *(entry->second = font);
  FetchFor(character);
  return Main();
}

}  // namespace engine
