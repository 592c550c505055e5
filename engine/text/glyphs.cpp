/*
 * Keeps letters and emoji pictures on shared pages, so that a glyph of a font needn't be drawn for
 * each text. Glyphs::Get answers from the map or draws: DrawLetter and CopyPicture get a place
 * from FindRoom, which starts a page when the last one has no room, and write straight into the
 * page's pixels. A Glyph holds on to its page, and by counting these holders DropUnused tells
 * which pages are still shown.
 */
#include "engine/text/glyphs.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <map>
#include <unordered_map>

#include "engine/draw/packer.h"
#include "engine/text/font.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

constexpr int PageSize = 1024;

struct Page {
  Asset<Texture> Picture;
  Packer Room{PageSize, PageSize};
};

struct Pages {
  std::vector<Page> Letters;
  std::vector<Page> Pictures;
  // References that Get returns stay good while entries are added, until DropUnused erases those
  // of their page.
  std::map<std::pair<const Font*, uint32_t>, Glyph> Glyphs;
};
Pages pages;
const FrameHook shutdown(Phase::Shutdown, [] { pages = {}; });

// When there are many pages, those on which nothing stands that is shown now are given up.
void DropUnused(std::vector<Page>& kind) {
  constexpr size_t many = 4;
  if (kind.size() < many) return;
  for (Page& page : kind) {
    const auto isOnPage = [&](const auto& entry) { return entry.second.Page == page.Picture; };
    const auto known = std::count_if(pages.Glyphs.begin(), pages.Glyphs.end(), isOnPage);
    // The page itself and each of its known glyphs hold it once: with 30 glyphs that is 31, and a
    // 32nd holder is someone who still shows it.
    if (page.Picture.Shared.use_count() > known + 1) continue;
    // Before Picture is emptied, as isOnPage compares with it.
    std::erase_if(pages.Glyphs, isOnPage);
    page.Picture = nullptr;
  }
  std::erase_if(kind, [](const Page& page) { return !page.Picture; });
}

// Room for a picture of that size, and the page that it is on.
std::pair<Texture*, Packer::Spot> FindRoom(std::vector<Page>& kind, int width, int height,
                                           Glyph& glyph) {
  std::optional<Packer::Spot> spot;
  if (!kind.empty()) spot = kind.back().Room.Place(width, height);
  if (!spot) {
    DropUnused(kind);
    const bool isLetters = &kind == &pages.Letters;
    Page& page = kind.emplace_back();
    page.Picture = MakeAsset<Texture>();
    page.Picture->Width = page.Picture->Height = PageSize;
    page.Picture->IsDistances = isLetters;
    page.Picture->HasMipmaps = !isLetters;
    page.Picture->Pixels.resize(size_t{PageSize} * PageSize * (isLetters ? 1 : 4));
    spot = page.Room.Place(width, height);
  }
  glyph.Page = kind.back().Picture;
  const auto part = [](int length) { return static_cast<float>(length) / PageSize; };
  glyph.Uv = {{part(spot->X), part(spot->Y)}, {part(width), part(height)}};
  glyph.Page->MarkChanged(spot->Y, spot->Y + height);
  return {glyph.Page.Get(), *spot};
}

Glyph DrawLetter(const Font& font, uint32_t index) {
  Glyph glyph;
  std::vector<Line> outline = font.Outline(index, Glyphs::Size);
  if (outline.empty()) return glyph;
  // From here on the ends of the lines are enough, since in a closed outline each start is the end
  // of another line.
  Vector2 low = outline[0].From, high = low;
  for (const Line& line : outline) {
    low = {std::min(low.X, line.To.X), std::min(low.Y, line.To.Y)};
    high = {std::max(high.X, line.To.X), std::max(high.Y, line.To.Y)};
  }
  // One pixel more on each side, so that neighbours don't shine in.
  constexpr int edge = DistanceReach + 1;
  const int left = static_cast<int>(std::floor(low.X)) - edge;
  const int bottom = static_cast<int>(std::floor(low.Y)) - edge;
  // A letter from 2.3 to 40.6 gets left = -7 and a width of 57. One wider than a page is cut off,
  // since it would fit on none.
  const int width = std::min(static_cast<int>(std::ceil(high.X)) + edge - left, PageSize);
  const int height = std::min(static_cast<int>(std::ceil(high.Y)) + edge - bottom, PageSize);
  const Vector2 corner{static_cast<float>(left), static_cast<float>(bottom)};
  for (Line& line : outline) line = {line.From - corner, line.To - corner};

  const auto [page, spot] = FindRoom(pages.Letters, width, height, glyph);
  DrawDistances(std::move(outline), width, height,
                &page->Pixels[static_cast<size_t>(spot.Y * PageSize + spot.X)], PageSize);
  constexpr float size = Glyphs::Size;
  // Back to fractions of the size: a corner at -7 lies at about -0.11.
  glyph.Place = {corner / size,
                 Vector2{static_cast<float>(width), static_cast<float>(height)} / size};
  return glyph;
}

Glyph CopyPicture(const Font& font, uint32_t index) {
  Glyph glyph;
  const Font::Picture picture = font.PictureOf(index);
  if (picture.Pixels.empty() || picture.Width > PageSize || picture.Height > PageSize) return glyph;
  constexpr int edge = 2;
  const auto [page, spot] =
      FindRoom(pages.Pictures, picture.Width + 2 * edge, picture.Height + 2 * edge, glyph);
  const size_t row = static_cast<size_t>(picture.Width) * 4;
  for (int y = 0; y < picture.Height; ++y)
    std::memcpy(
        &page->Pixels[static_cast<size_t>((spot.Y + edge + y) * PageSize + spot.X + edge) * 4],
        &picture.Pixels[static_cast<size_t>(y) * row], row);
  // The empty edge belongs to Uv as well, so Place has to grow by it, or the picture would be
  // drawn too small.
  const Vector2 around{edge, edge};
  glyph.Place = {(picture.Place - around) / picture.PixelsPerSize,
                 glyph.Uv.Size * PageSize / picture.PixelsPerSize};
  return glyph;
}

}  // namespace

const Glyph& Glyphs::Get(const Font& font, uint32_t glyph) {
  const std::pair key(&font, glyph);
  if (const auto found = pages.Glyphs.find(key); found != pages.Glyphs.end()) return found->second;
  Glyph drawn = font.HasPictures() ? CopyPicture(font, glyph) : DrawLetter(font, glyph);
  // Blanks are kept too, without a page, so they aren't loaded again and again.
  return pages.Glyphs[key] = std::move(drawn);
}

}  // namespace engine
