/*
 * Copies small pictures onto a few large textures and remembers where each went. OnPage answers
 * from the Spot that the texture holds while its version and round still fit; else it takes the
 * pixels, has FindSpot place and send them, and lets them go. A dying Spot lowers the page's count
 * of used cells, but the packer isn't told: that room comes back only when TidyPages empties the
 * whole page. Rounds tell spots that still hold from those whose page was emptied or freed.
 */
#include "engine/draw/picture_pages.h"

#include <algorithm>
#include <memory>

#include "engine/draw/packer.h"
#include "engine/draw/picture_reader.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

constexpr int PageSize = 2048;
constexpr size_t MaxPages = 3;

// Smaller versions of a page go down to an eighth. Around each picture its edge is repeated, so
// that even there a pixel of it is left between neighbours.
constexpr int Levels = 3;
// Also the size of a cell: what starts and ends at multiples of 8 still divides evenly after three
// halvings. A page has 256 by 256 cells.
constexpr int Edge = 1 << Levels;

struct Page {
  GLuint Name = 0;
  Packer Room{PageSize / Edge, PageSize / Edge};
  int UsedCells = 0;  // of Edge by Edge pixels
  int Round = 0;      // places of earlier rounds are void
};
std::vector<std::unique_ptr<Page>> pages;
bool isFull = false;
int rounds = 0;  // never the same again, also in another engine

// Textures may hold their spots beyond this. As the count of rounds goes on, none of those can
// match a page made later.
void FreeAll() {
  for (const auto& page : pages) glDeleteTextures(1, &page->Name);
  pages.clear();
  isFull = false;
}
const FrameHook shutdown(Phase::Shutdown, FreeAll);
const Subscription cardLost = Engine::CardLost.Add(FreeAll);

Page* FindPage(int round) {
  for (const auto& page : pages)
    if (page->Round == round) return page.get();
  return nullptr;
}

struct Spot {
  PlaceOnPage Place;
  int Round = 0;
  int Cells = 0;
  uint32_t Version = 0;  // of the picture

  // Finds no page if that was emptied since: its count began again at 0, and these cells are no
  // longer in it.
  ~Spot() {
    if (Page* page = FindPage(Round)) page->UsedCells -= Cells;
  }
};

Page& AddPage() {
  Page& page = *pages.emplace_back(std::make_unique<Page>());
  page.Round = ++rounds;
  glGenTextures(1, &page.Name);
  glBindTexture(GL_TEXTURE_2D, page.Name);
  glTexStorage2D(GL_TEXTURE_2D, Levels + 1, GL_RGBA8, PageSize, PageSize);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  return page;
}

// Premultiplied, with its edges drawn out to a whole number of cells.
std::vector<uint8_t> Widened(const Texture& picture, int width, int height) {
  std::vector<uint8_t> pixels;
  pixels.reserve(static_cast<size_t>(width * height) * 4);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      // Outside the picture the nearest pixel is taken: of one 50 wide, x from 0 to 8 reads column
      // 0, and x from 57 on reads column 49.
      const int fromX = std::clamp(x - Edge, 0, picture.Width - 1);
      const int fromY = std::clamp(y - Edge, 0, picture.Height - 1);
      const uint8_t* from = &picture.Pixels[static_cast<size_t>(fromY * picture.Width + fromX) * 4];
      for (int part = 0; part < 3; ++part)
        pixels.push_back(static_cast<uint8_t>((from[part] * from[3] + 127) / 255));
      pixels.push_back(from[3]);
    }
  return pixels;
}

// Each pixel is the mean of two by two, rounded by the added 2. Width and height must be even, or
// the last ones would read past their row or the end.
std::vector<uint8_t> Halved(const std::vector<uint8_t>& pixels, int width, int height) {
  std::vector<uint8_t> half;
  half.reserve(pixels.size() / 4);
  const size_t row = static_cast<size_t>(width) * 4;
  for (int y = 0; y < height; y += 2)
    for (int x = 0; x < width; x += 2) {
      const uint8_t* from = &pixels[static_cast<size_t>(y) * row + static_cast<size_t>(x) * 4];
      for (size_t part = 0; part < 4; ++part)
        half.push_back(static_cast<uint8_t>(
            (from[part] + from[part + 4] + from[part + row] + from[part + row + 4] + 2) / 4));
    }
  return half;
}

void Send(const Texture& picture, GLuint page, int x, int y, int width, int height) {
  glBindTexture(GL_TEXTURE_2D, page);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  std::vector<uint8_t> pixels = Widened(picture, width, height);
  for (int level = 0; level <= Levels; ++level) {
    glTexSubImage2D(GL_TEXTURE_2D, level, x >> level, y >> level, width >> level, height >> level,
                    GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // Here the pixels still have this level's size, and the next is made from them: a width of 72
    // becomes 36, 18 and 9.
    if (level < Levels) pixels = Halved(pixels, width >> level, height >> level);
  }
}

std::shared_ptr<Spot> FindSpot(const Texture& picture) {
  // Adds the edge on both sides and rounds up: 50 pixels need (50 + 16 + 7) / 8 = 9 cells, which
  // are 72 pixels.
  const auto cells = [](int length) { return (length + 2 * Edge + Edge - 1) / Edge; };
  const int columns = cells(picture.Width), rows = cells(picture.Height);
  const auto place = [&](Page& page) -> std::shared_ptr<Spot> {
    const auto room = page.Room.Place(columns, rows);
    if (!room) return nullptr;
    const int x = room->X * Edge, y = room->Y * Edge;
    Send(picture, page.Name, x, y, columns * Edge, rows * Edge);
    page.UsedCells += columns * rows;
    const auto part = [](int length) { return static_cast<float>(length) / PageSize; };
    auto spot = std::make_shared<Spot>();
    // The Uv leaves out the edge: for a picture 50 wide in the first column it starts at 8 / 2048
    // and is 50 / 2048 wide.
    spot->Place = {page.Name,
                   {{part(x + Edge), part(y + Edge)}, {part(picture.Width), part(picture.Height)}}};
    spot->Round = page.Round;
    spot->Cells = columns * rows;
    spot->Version = picture.Version;
    return spot;
  };
  for (const auto& page : pages)
    if (auto spot = place(*page)) return spot;
  if (pages.size() < MaxPages) return place(AddPage());
  isFull = true;
  return nullptr;
}

}  // namespace

const PlaceOnPage* OnPage(const Texture& picture) {
  constexpr uint32_t manyVersions = 10;
  if (picture.IsDistances || picture.Repeats || !picture.IsSmooth ||
      picture.Width > LargestPicture || picture.Height > LargestPicture ||
      picture.Version > manyVersions)
    return nullptr;
  const auto* spot = static_cast<const Spot*>(picture.OnPage.Held.get());
  if (spot && spot->Version == picture.Version && FindPage(spot->Round)) return &spot->Place;
  // Let go before the pixels are looked at, so that a picture without any doesn't keep an outdated
  // spot.
  picture.OnPage.Held.reset();
  TakePixels(picture);
  if (picture.Pixels.empty()) return nullptr;
  picture.OnPage.Held = FindSpot(picture);
  spot = static_cast<const Spot*>(picture.OnPage.Held.get());
  if (!spot) return nullptr;
  // Not before a spot is found: a picture that got none keeps its pixels.
  DropPixels(picture);
  return &spot->Place;
}

void TidyPages() {
  if (!std::exchange(isFull, false)) return;
  constexpr int cells = (PageSize / Edge) * (PageSize / Edge);
  for (const auto& page : pages) {
    // Whatever lies on an emptied page must be sent again, so one with more than 32768 of its
    // 65536 cells in use stays.
    if (page->UsedCells > cells / 2) continue;
    page->Room = Packer(PageSize / Edge, PageSize / Edge);
    page->UsedCells = 0;
    // Voids all spots on the page at once. OnPage places their pictures anew when it is next asked
    // for them.
    page->Round = ++rounds;
  }
}

}  // namespace engine
