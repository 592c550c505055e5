// Pictures as data. They need no graphics card: draw/ brings them there when they are first drawn,
// and again after each change.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/fields.h"
#include "engine/data/asset.h"
#include "engine/math/rect.h"

namespace engine {

struct Texture {
  int Width = 0;
  int Height = 0;
  std::vector<uint8_t>
      Pixels;  // red, green, blue, alpha; the lowest row first. Empty for a camera's picture
  bool IsSmooth = true;
  bool Repeats = false;
  bool HasMipmaps = false;

  // After Pixels were written.
  void MarkChanged() { ++Changes; }
  uint32_t Changes = 0;
  std::shared_ptr<void> OnCard;  // belongs to draw/
};

// From a PNG or JPEG file; none where there is none.
std::shared_ptr<Texture> LoadResource(base::Of<Texture>, const std::string& path);

// A part of a texture, used as one picture.
struct Sprite {
  Asset<engine::Texture> Texture;
  Rect Region;                // in pixels
  Insets Border;              // what keeps its size when the sprite is nine-sliced; in pixels
  Vector2 Pivot{0.5f, 0.5f};  // as a fraction
  float PixelsPerUnit = 100;
};

}  // namespace engine
