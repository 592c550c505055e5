/*
 * Turns image files into textures and textures into PNG files by way of SDL surfaces. Both
 * directions use four bytes for each pixel and reverse the order of the rows. Surface frees what
 * SDL has made on every way out, also when an Error is thrown.
 */
#include "engine/device/picture.h"

#include <SDL_image.h>

#include <memory>
#include <vector>

#include "base/error.h"

namespace engine {

// Files begin with the uppermost row, textures with the lowest.

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Asset<Texture> ReadPicture(std::string_view bytes) {
  SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  if (!file) return {};
  // The 1 has SDL close `file` as well, even if loading fails.
  const Surface loaded(IMG_Load_RW(file, 1), SDL_FreeSurface);
  if (!loaded) return {};
  const Surface picture(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0),
                        SDL_FreeSurface);
  if (!picture) return {};
  auto texture = MakeAsset<Texture>();
  texture->Width = picture->w;
  texture->Height = picture->h;
  texture->HasMipmaps = true;
  texture->Pixels.reserve(static_cast<size_t>(picture->w) * static_cast<size_t>(picture->h) * 4);
  for (int y = picture->h; y-- > 0;) {
    // Rows of a surface may be padded, so steps go by pitch while only the pixels are copied: 12
    // bytes for a width of 3.
    const auto* row = static_cast<const uint8_t*>(picture->pixels) + y * picture->pitch;
    texture->Pixels.insert(texture->Pixels.end(), row, row + picture->w * 4);
  }
  return texture;
}

void SavePicture(const Texture& picture, const std::string& file) {
  const size_t row = static_cast<size_t>(picture.Width) * 4;
  std::vector<uint8_t> pixels;
  pixels.reserve(picture.Pixels.size());
  // Pixels has to consist of whole rows, since the loop ends only when `from` meets the beginning
  // exactly.
  for (auto from = picture.Pixels.end(); from != picture.Pixels.begin();) {
    from -= static_cast<std::ptrdiff_t>(row);
    pixels.insert(pixels.end(), from, from + static_cast<std::ptrdiff_t>(row));
  }
  // The surface borrows `pixels` without copying, so the vector must outlive it.
  const Surface surface(
      SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), picture.Width, picture.Height, 32,
                                         static_cast<int>(row), SDL_PIXELFORMAT_RGBA32),
      SDL_FreeSurface);
  if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
    throw base::Error(file + " can't be written: " + SDL_GetError());
}

}  // namespace engine
