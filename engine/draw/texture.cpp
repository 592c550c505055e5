/*
 * Makes empty targets for cameras and reads textures from image files, bringing their pixels to
 * RGBA with the lowest row first.
 */
#include "engine/draw/texture.h"

#include <SDL_image.h>

#include <cstring>

#include "base/error.h"

namespace engine {

Asset<Texture> MakeTarget(int width, int height, int samples) {
  auto target = MakeAsset<Texture>();
  target->Width = width;
  target->Height = height;
  target->Samples = samples;
  return target;
}

std::shared_ptr<Texture> LoadResource(base::Of<Texture>, const std::string& path) {
  // A PNG is taken before a JPEG, and one that can't be decoded throws rather than giving way to
  // it.
  for (const char* ending : {".png", ".jpg"}) {
    SDL_RWops* file = SDL_RWFromFile((path + ending).c_str(), "rb");
    if (!file) continue;
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    // The 1 lets SDL close the file, also when decoding fails.
    Surface picture(IMG_Load_RW(file, 1), SDL_FreeSurface);
    if (!picture) throw base::Error(path + ending + ": " + IMG_GetError());
    if (picture->format->format != SDL_PIXELFORMAT_RGBA32)
      picture.reset(SDL_ConvertSurfaceFormat(picture.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!picture) throw base::Error(path + ending + ": " + SDL_GetError());

    auto texture = std::make_shared<Texture>();
    texture->Width = picture->w;
    texture->Height = picture->h;
    texture->HasMipmaps = true;
    const size_t row = static_cast<size_t>(picture->w) * 4;
    texture->Pixels.resize(row * static_cast<size_t>(picture->h));
    // In a picture 4 high, row 0 goes to row 3. Row by row, since the surface's pitch may exceed
    // the row.
    for (int y = 0; y < picture->h; ++y)  // files begin with the uppermost row
      std::memcpy(&texture->Pixels[row * static_cast<size_t>(picture->h - 1 - y)],
                  static_cast<const uint8_t*>(picture->pixels) + y * picture->pitch, row);
    return texture;
  }
  return nullptr;
}

}  // namespace engine
