/*
 * Shows a sprite with a pattern over it by writing both into the material of the RawImage on the
 * same object. Creation makes that material and then fills it; the setters write to it directly,
 * so Init has to come before them.
 */
#include "client/presentation/background/compound_background.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(CompoundBackground)

void CompoundBackground::OnCreated() {
  Init();
  UpdateMaterial();
}

void CompoundBackground::Init() {
  if (!rawImage) rawImage = Object().Find<RawImage>();
  // Makes a repeated Init harmless: the material and its values are kept.
  if (material) return;
  // A copy, so that backgrounds with the same source don't change each other.
  material = SourceMaterial ? MakeAsset<Material>(*SourceMaterial) : MakeAsset<Material>();
  rawImage->Material = material;
}

void CompoundBackground::SetBackgroundSprite(Asset<Sprite> sprite) {
  backgroundSprite = std::move(sprite);
  UpdateBackgroundTexture();
}

void CompoundBackground::SetPatternTexture(Asset<Texture> texture) {
  patternTexture = std::move(texture);
  UpdatePatternTexture();
}

void CompoundBackground::UpdateMaterial() {
  // A hidden pattern is one of intensity 0.
  material->Set(PropIntensity, ShowPattern ? PatternIntensity : 0.0f);
  material->Set(PropDensity, PatternDensity);
  material->Set(ScrollSpeed, Color{PatternScrollSpeed.X, PatternScrollSpeed.Y, 0, 0});
  UpdateBackgroundTexture();
  UpdatePatternTexture();
}

void CompoundBackground::UpdateBackgroundTexture() {
  if (!backgroundSprite) return;
  material->Set(PropBackgroundTexture, backgroundSprite->Texture);
  SetAtlasRect(*backgroundSprite, UVRect);
  rawImage->MarkChanged();
}

void CompoundBackground::SetAtlasRect(const Sprite& sprite, std::string_view property) {
  const Vector2 whole(static_cast<float>(sprite.Texture->Width),
                      static_cast<float>(sprite.Texture->Height));
  // From pixels to parts of the texture: 100 pixels in a width of 400 become 0.25.
  const engine::Rect part = sprite.Pixels();
  material->Set(property, engine::Rect{part.Min / whole, part.Size / whole});
}

void CompoundBackground::UpdatePatternTexture() {
  if (!patternTexture) return;
  material->Set(PropPatternTex, patternTexture);
  rawImage->MarkChanged();
}

}  // namespace client
