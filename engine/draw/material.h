// How a surface is drawn: a shader, and values for its properties.
//
//   Material glow("ui/glow");                    // assets/shaders/ui/glow
//   glow.Set("Strength", 0.5f);
//   glow.Switch("SOFT_EDGE", true);
//   Material other = glow;                       // a copy of its own
//
// Only data: draw/ compiles the shader when something is drawn with it. A renderer shares the
// material that it is given with others; to change it for one, give it a copy.
#pragma once

#include <map>
#include <set>
#include <string>
#include <variant>

#include "engine/draw/texture.h"
#include "engine/math/color.h"

namespace engine {

class Material {
 public:
  using Value = std::variant<float, Vector2, Vector3, Color, Asset<Texture>>;

  Material() = default;
  explicit Material(std::string shader) : Shader(std::move(shader)) {}

  std::string Shader;
  std::map<std::string, Value, std::less<>> Values;
  std::map<std::string, Vector2, std::less<>> Offsets;  // by which a texture property is moved
  std::set<std::string, std::less<>> Keywords;
  // Counts changes through the functions below, so that what was prepared for drawing is known to
  // be old.
  uint32_t Changes = 0;

  void Set(std::string_view property, Value value);
  // The value, if the property has one of this kind.
  template <class T>
  T Get(std::string_view property, T fallback = {}) const {
    const auto found = Values.find(property);
    const T* value = found == Values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
  }
  void SetOffset(std::string_view property, Vector2 offset);
  void Switch(std::string_view keyword, bool on);
  bool IsOn(std::string_view keyword) const { return Keywords.contains(keyword); }
};

}  // namespace engine
