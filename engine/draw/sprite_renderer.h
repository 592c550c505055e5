// A sprite in the world, as large as its pixels make it. Its object's scale does the rest.
#pragma once

#include "engine/draw/renderer.h"
#include "engine/draw/sprite.h"

namespace engine {

class SpriteRenderer : public Renderer {
 public:
  const Asset<engine::Sprite>& Sprite() const { return sprite; }
  void SetSprite(Asset<engine::Sprite> newSprite);
  engine::Color Color() const { return color; }
  void SetColor(engine::Color newColor) { color = newColor; }

  Bounds WorldBounds() const override;
  void Draw(const Camera& camera, DrawList& list) override;

 private:
  engine::Rect area() const;

  Asset<engine::Sprite> sprite;
  engine::Color color;
  Mesh shape;
  Asset<engine::Sprite> shapeOf;

  friend FIELDS_OF(SpriteRenderer, Renderer, sprite, color)
};

}  // namespace engine
