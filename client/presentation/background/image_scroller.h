// Beside a raw image: lets its picture run over it without end.
#pragma once

#include <string_view>

#include "client/names.h"
#include "engine/draw/image.h"

namespace client {

class ImageScroller : public Component {
 public:
  static constexpr std::string_view PatternSpeed = "_Speed";
  static constexpr std::string_view MainTex = "_MainTex";

  Vector2 Speed;  // pictures in a second
  Asset<Material> materials;
  bool useTexture = false;  // moves the texture; else the shader does it by itself

  void OnCreated() override;
  void Update() override;

 private:
  Ref<RawImage> image;

  friend FIELDS_OF(ImageScroller, Component, Speed, materials, useTexture)
};

}  // namespace client
