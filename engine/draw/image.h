// Pictures on a canvas.
//
//   Image& bar = row.Add<Image>();
//   bar.SetSprite(Resources::Load<Sprite>("ui/bar"));   // its borders keep their size
//   bar.SetFill(Fill::ToRight);
//   FillTo(bar, 0.4f, 0.5f);                            // shows the left 40 percent of it
//
// Without a sprite it is a plain rectangle in its colour.
#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"

namespace engine {

// Where a picture grows to while its amount goes from 0 to 1. The last two turn around its middle,
// from the top.
enum class Fill { None, ToRight, ToLeft, ToTop, ToBottom, Clockwise, CounterClockwise };
ENUM_NAMES(Fill, None, ToRight, ToLeft, ToTop, ToBottom, Clockwise, CounterClockwise)

class Image : public Graphic, public ILayoutElement {
 public:
  const Asset<engine::Sprite>& Sprite() const { return sprite; }
  void SetSprite(Asset<engine::Sprite> newSprite);

  engine::Fill Fill() const { return fill; }
  void SetFill(engine::Fill newFill);
  float FillAmount() const { return fillAmount; }
  void SetFillAmount(float amount);

  // Fits the sprite into the rectangle instead of stretching it.
  bool KeepsAspect() const { return keepsAspect; }
  void SetKeepsAspect(bool keeps);

  // Makes the rectangle as large as the sprite is.
  void TakeNativeSize();

  void Build(Mesh& mesh) override;
  const Texture* Picture() const override;
  LayoutSizes SizesAlong(int axis) override;  // prefers the sprite's own

 private:
  Asset<engine::Sprite> sprite;
  engine::Fill fill = Fill::None;
  float fillAmount = 1;
  bool keepsAspect = false;

  friend FIELDS_OF(Image, Graphic, sprite, fill, fillAmount, keepsAspect)
};

// Reads the pictures of all images of a screen, also of those that are still hidden: before it begins
// to move, as a large one takes a cheap phone 0.1 s.
void ReadPicturesAhead(const SceneObject& screen);

// Shows a texture as it is: what a camera has drawn, or a part of a pattern that repeats.
class RawImage : public Graphic {
 public:
  const Asset<engine::Texture>& Texture() const { return texture; }
  void SetTexture(Asset<engine::Texture> newTexture);
  // The part that is shown, as fractions. Beyond its edges the texture repeats.
  engine::Rect UvRect() const { return uvRect; }
  void SetUvRect(engine::Rect rect);

  void Build(Mesh& mesh) override;
  const engine::Texture* Picture() const override { return texture.Get(); }

 private:
  Asset<engine::Texture> texture;
  engine::Rect uvRect{{}, {1, 1}};

  friend FIELDS_OF(RawImage, Graphic, texture, uvRect)
};

}  // namespace engine
