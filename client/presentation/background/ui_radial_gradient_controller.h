// Beside an image with a material of the shader "Brackwen/UIRadialGradient": its values as
// properties. The material is the only place where they are kept; the first change gives the image one
// of its own. Without one, writing does nothing and reading gives the shader's defaults.
#pragma once

#include <string_view>

#include "client/names.h"
#include "engine/draw/image.h"

namespace client {

class UIRadialGradientController : public Component {
 public:
  static constexpr std::string_view RequiredShaderName = "Brackwen/UIRadialGradient";
  static constexpr std::string_view PropColor1 = "_Color1";
  static constexpr std::string_view PropColor2 = "_Color2";
  static constexpr std::string_view PropHardness = "_Hardness";
  static constexpr std::string_view PropCenterX = "_CenterX";
  static constexpr std::string_view PropCenterY = "_CenterY";
  static constexpr std::string_view PropScaleX = "_ScaleX";
  static constexpr std::string_view PropScaleY = "_ScaleY";

  Color Color1() { return GetColor(PropColor1); }
  void SetColor1(Color color) { SetColor(PropColor1, color); }
  Color Color2() { return GetColor(PropColor2); }
  void SetColor2(Color color) { SetColor(PropColor2, color); }
  float Hardness() { return GetFloat(PropHardness, 0); }
  void SetHardness(float value) { SetFloat(PropHardness, value); }
  Vector2 Center() { return {GetFloat(PropCenterX, 0), GetFloat(PropCenterY, 0)}; }
  void SetCenter(Vector2 center) {
    SetFloat(PropCenterX, center.X);
    SetFloat(PropCenterY, center.Y);
  }
  float ScaleX() { return GetFloat(PropScaleX, 1); }
  void SetScaleX(float value) { SetFloat(PropScaleX, value); }
  float ScaleY() { return GetFloat(PropScaleY, 1); }
  void SetScaleY(float value) { SetFloat(PropScaleY, value); }

  bool IsValid();
  Color GetColor(std::string_view property);
  void SetColor(std::string_view property, Color color);
  float GetFloat(std::string_view property, float defaultValue);
  void SetFloat(std::string_view property, float value);
  void ValidateImageCache();

 private:
  template <class Value>
  void set(std::string_view property, const Value& value);

  Ref<Image> image;
  Asset<Material> own;

  friend FIELDS_OF(UIRadialGradientController, Component)
};

}  // namespace client
