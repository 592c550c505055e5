/*
 * Turns a sprite or a texture into the mesh of a rectangle on a canvas. Setters only store a value
 * and mark the graphic as changed, and Build() makes the mesh from what is stored. An image is
 * first laid out whole and then cut down to its filled share, so a fill uncovers the picture
 * instead of squeezing it. Only a new sprite also calls for a new layout, as the preferred size
 * comes from it.
 */
#include "engine/draw/image.h"

#include <algorithm>

#include "engine/draw/picture_reader.h"
#include "engine/scene/type.h"

namespace engine {
namespace {

// The largest rectangle of that shape in the middle of another.
Rect Fitted(const Rect& into, Vector2 shape) {
  // A shape without width or height has no proportions and would divide by zero.
  if (shape.X <= 0 || shape.Y <= 0) return into;
  // The tighter side decides: a shape of 20 by 20 in 100 by 50 grows by min(5, 2.5) to 50 by 50.
  const Vector2 size = shape * std::min(into.Size.X / shape.X, into.Size.Y / shape.Y);
  return {into.Center() - size * 0.5f, size};
}

// From the top around the middle, by a share of the full turn.
void ClipTurn(Mesh& mesh, Vector2 middle, float share, bool isClockwise) {
  const float side = isClockwise ? 1.0f : -1.0f;
  const float angle = share * 2 * Pi;
  // Points that the hand has passed, as long as it is on its first or its second half.
  const Vector2 passed{-std::cos(angle) * side, std::sin(angle)};
  if (share <= 0.5f) {
    Clip(mesh, middle, {side, 0});
    Clip(mesh, middle, passed);
    return;
  }
  // Past a half turn the shape is no longer convex, and cuts in a row can't make it. So a copy,
  // taken before the first cut, supplies the second half.
  Mesh second = mesh;
  Clip(mesh, middle, {side, 0});
  Clip(second, middle, {-side, 0});
  Clip(second, middle, passed);
  // Counted before the copy's vertices are added: after 4 vertices, its corner 2 becomes 6.
  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  mesh.Vertices.insert(mesh.Vertices.end(), second.Vertices.begin(), second.Vertices.end());
  for (uint32_t corner : second.Triangles) mesh.Triangles.push_back(first + corner);
}

}  // namespace

REGISTER_TYPE(Image)
REGISTER_TYPE(RawImage)

void Image::SetSprite(Asset<engine::Sprite> newSprite) {
  if (newSprite == sprite) return;
  sprite = std::move(newSprite);
  MarkChanged();
  MarkForLayout(Component::Rect());
}

void Image::SetFill(engine::Fill newFill) {
  fill = newFill;
  MarkChanged();
}

void Image::SetFillAmount(float amount) {
  // The amount is kept as given, and Build() limits it to 0 to 1.
  if (amount == fillAmount) return;
  fillAmount = amount;
  MarkChanged();
}

void Image::SetKeepsAspect(bool keeps) {
  keepsAspect = keeps;
  MarkChanged();
}

void Image::TakeNativeSize() {
  if (sprite) Component::Rect().SetSize(sprite->SizeOnCanvas());
}

const Texture* Image::Picture() const { return sprite ? sprite->Texture.Get() : nullptr; }

LayoutSizes Image::SizesAlong(int axis) {
  if (!sprite) return {};
  return {.Preferred = sprite->SizeOnCanvas()[axis]};
}

void Image::Build(Mesh& mesh) {
  const float amount = Clamp01(fillAmount);
  if (fill != Fill::None && amount == 0) return;
  engine::Rect place = Component::Rect().Rect();
  if (sprite) {
    // The fill is measured on the fitted place too, so it starts at the picture's edge and not at
    // the rectangle's.
    if (keepsAspect) place = Fitted(place, sprite->Size());
    AddSprite(mesh, *sprite, place, Color(), sprite->PixelsPerUnit / 100);
  } else {
    mesh.AddQuad(place, {{}, {1, 1}}, Color());
  }
  if (amount == 1) return;

  // At 0.4 of a width of 200 the cut lies 80 from the side where the fill starts.
  const Vector2 reach = place.Size * amount;
  switch (fill) {
    case Fill::None:
      break;
    case Fill::ToRight:
      return Clip(mesh, place.Min + Vector2{reach.X, 0}, {-1, 0});
    case Fill::ToLeft:
      return Clip(mesh, place.Max() - Vector2{reach.X, 0}, {1, 0});
    case Fill::ToTop:
      return Clip(mesh, place.Min + Vector2{0, reach.Y}, {0, -1});
    case Fill::ToBottom:
      return Clip(mesh, place.Max() - Vector2{0, reach.Y}, {0, 1});
    case Fill::Clockwise:
    case Fill::CounterClockwise:
      return ClipTurn(mesh, place.Center(), amount, fill == Fill::Clockwise);
  }
}

void ReadPicturesAhead(const SceneObject& screen) {
  for (const Image* image : screen.FindAllInChildren<Image>(Include::All))
    if (const Texture* picture = image->Picture()) ReadAhead(*picture);
}

void RawImage::SetTexture(Asset<engine::Texture> newTexture) {
  texture = std::move(newTexture);
  MarkChanged();
}

void RawImage::SetUvRect(engine::Rect rect) {
  uvRect = rect;
  MarkChanged();
}

void RawImage::Build(Mesh& mesh) {
  const engine::Rect whole{{}, {1, 1}};
  // This changes the texture itself, so it holds for everything that shows it. A part three wide
  // exceeds the whole, so its intersection differs.
  if (texture && Intersection(uvRect, whole) != uvRect) texture->Repeats = true;
  mesh.AddQuad(Component::Rect().Rect(), uvRect, Color());
}

}  // namespace engine
