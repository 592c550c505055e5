/*
 * Draws a sprite as a mesh in its object's own space, reused until the sprite changes.
 */
#include "engine/draw/sprite_renderer.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(SpriteRenderer)

void SpriteRenderer::SetSprite(Asset<engine::Sprite> newSprite) { sprite = std::move(newSprite); }

Rect SpriteRenderer::area() const {
  if (!sprite) return {};
  const Vector2 size = sprite->Size();
  // The pivot lands on the object's origin: a size of 2 by 4 with pivot (0.5, 0) begins at (-1,
  // 0).
  return {-sprite->Pivot * size, size};
}

Bounds SpriteRenderer::WorldBounds() const {
  const engine::Rect place = area();
  return Transformed({place.Min, place.Max()}, Object().WorldMatrix());
}

void SpriteRenderer::Draw(const Camera&, DrawList& list) {
  if (!sprite || color.A <= 0) return;
  if (shapeOf != sprite) {
    shapeOf = sprite;
    shape.Clear();
    // White, since the color goes along with each draw and needs no new mesh.
    AddSprite(shape, *sprite, area(), White, sprite->PixelsPerUnit);
  }
  list.Draw(shape, Object().WorldMatrix(), SharedMaterial(), sprite->Texture.Get(), color);
}

}  // namespace engine
