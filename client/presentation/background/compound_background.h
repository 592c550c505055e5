// Beside a raw image: a popup's background, made of a sprite and a pattern that drifts over it.
#pragma once

#include <string_view>

#include "client/names.h"
#include "engine/draw/image.h"

namespace client {

class CompoundBackground : public Component {
 public:
  static constexpr std::string_view PropBackgroundTexture = "_BackgroundTex";
  static constexpr std::string_view PropPatternTex = "_PatternTex";
  static constexpr std::string_view PropIntensity = "_PatternIntensity";
  static constexpr std::string_view PropDensity = "_PatternDensity";
  static constexpr std::string_view ScrollSpeed = "_PatternSpeed";
  static constexpr std::string_view UVRect = "_UVRect";

  // After a change of these, UpdateMaterial.
  Asset<Material> SourceMaterial;
  float PatternIntensity = 0;
  float PatternDensity = 0;
  bool ShowPattern = false;
  Vector2 PatternScrollSpeed;

  // None leaves what is shown.
  const Asset<Sprite>& BackgroundSprite() const { return backgroundSprite; }
  void SetBackgroundSprite(Asset<Sprite> sprite);
  const Asset<Texture>& PatternTexture() const { return patternTexture; }
  void SetPatternTexture(Asset<Texture> texture);

  void UpdateMaterial();
  void UpdateBackgroundTexture();
  void UpdatePatternTexture();
  // The part of its texture that the sprite is, as fractions.
  void SetAtlasRect(const Sprite& sprite, std::string_view property);

  void Init();
  void OnCreated() override;

 private:
  Ref<RawImage> rawImage;
  Asset<Sprite> backgroundSprite;
  Asset<Texture> patternTexture;
  Asset<Material> material;  // its own

  friend FIELDS_OF(CompoundBackground, Component, SourceMaterial, PatternIntensity, PatternDensity,
                   ShowPattern, PatternScrollSpeed, rawImage, backgroundSprite, patternTexture)
};

}  // namespace client
