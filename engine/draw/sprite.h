// A part of a texture, used as one picture.
//
//   Asset<Sprite> coin = Resources::Load<Sprite>("ui/coin");      // the whole of ui/coin.png
//
// A file beside the picture may say more: ui/panel.json {"Border": [60, 60, 40, 80]}.
#pragma once

#include "engine/draw/mesh.h"
#include "engine/draw/texture.h"

namespace engine {

struct Sprite {
  Asset<engine::Texture> Texture;
  Rect Region;                // in pixels; without a size it is the whole texture
  Insets Border;              // what keeps its size when the sprite is stretched; in pixels
  Insets Overhang;            // what is drawn beyond its rectangle, like a shadow; in pixels
  Vector2 Pivot{0.5f, 0.5f};  // as a fraction
  float PixelsPerUnit = 200;  // of the world. On a canvas a unit is a hundredth of that

  Rect Pixels() const;
  Vector2 Size() const { return Inset(Pixels(), Overhang).Size / PixelsPerUnit; }
  Vector2 SizeOnCanvas() const { return Size() * 100; }
};
FIELDS(Sprite, Texture, Region, Border, Overhang, Pivot, PixelsPerUnit)

std::shared_ptr<Sprite> LoadResource(base::Of<Sprite>, const std::string& path);
// One that the program draws itself: loaded from that path like the others, until the engine ends.
void KeepSprite(const std::string& path, std::shared_ptr<Sprite> sprite);

// The sprite as large as `place`. Its borders keep their size, of so many pixels a unit; where
// there is no room for them, they shrink.
void AddSprite(Mesh& mesh, const Sprite& sprite, const Rect& place, Color color,
               float pixelsPerUnit);

}  // namespace engine
