// How a surface is drawn: a shader, and values for its properties.
//
//   Material glow("additive");                   // assets/shaders/additive.glsl; see shader.h
//   glow.Set("_Strength", 0.5f);
//   glow.Switch("SOFT_EDGE", true);
//   Material other = glow;                       // a copy of its own
//
// As data, in a file of its own or in place:
//
//   {"Shader": "toy", "Keywords": ["SHINY"], "Values": {"_Color": "#FF8040", "_Rim": 0.4}}
//
// Only data: draw/ compiles the shader when something is drawn with it. A renderer shares the
// material that it is given with others; to change it for one, see Renderer::OwnMaterial.
#pragma once

#include <map>
#include <set>
#include <string>
#include <variant>

#include "base/json_fields.h"
#include "engine/draw/texture.h"
#include "engine/math/color.h"

namespace engine {

class Material {
 public:
  // A colour or rectangle also stands for any four numbers.
  using Value = std::variant<float, Vector2, Vector3, engine::Color, Rect, Asset<Texture>>;

  Material() = default;
  explicit Material(std::string shader) : Shader(std::move(shader)) {}

  std::string Shader;  // empty: the plain one, a picture in its colours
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
  Vector2 Offset(std::string_view property) const;
  void Switch(std::string_view keyword, bool on);
  bool IsOn(std::string_view keyword) const { return Keywords.contains(keyword); }

  // "_Color", which every shader has: it multiplies what is drawn.
  engine::Color Color() const { return Get("_Color", White); }
  void SetColor(engine::Color color) { Set("_Color", color); }

  // Equal for materials that draw alike.
  uint64_t Look() const;

 private:
  mutable uint64_t look = 0;
  mutable uint32_t lookOf = ~uint32_t{0};  // the count of changes
};

void ReadJson(base::JsonReader& reader, const base::Json& json, Material& material);
void ReadJson(base::JsonReader& reader, const base::Json& json, Asset<Material>& material);

}  // namespace engine
