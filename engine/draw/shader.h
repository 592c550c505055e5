// What a shader file says of itself. The files are written in GLSL ES 3.0, without what all of them
// would repeat (assets/shaders/common.glsl):
//
//   // Two colours around a point.                assets/shaders/gradient.glsl
//   uniform vec4 _Inner = vec4(1, 1, 1, 1);       // a property, and its value where none is set
//   uniform sampler2D _Grain;                     // white where none is set
//   #pragma keyword WAVES                         // #ifdef WAVES: for materials that switch it on
//   #pragma blend add                             // normal unless said; add; solid
//   #pragma reads_picture_only                    // never uses uv itself: draws in fewer calls
//
//   vec4 Paint() {                                // premultiplied
//     return Solid(mix(_Inner, tint, length(uv - 0.5))) * Picture();
//   }
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct Shader {
  enum class Blending { Normal, Add, Solid };

  struct Property {
    std::string Name;
    int Parts = 1;  // 1 to 4 numbers; 0 for a texture
    std::array<float, 4> Value{};
  };

  std::string Name;
  std::vector<Property> Properties;
  std::vector<std::string> Keywords;
  Blending Blend = Blending::Normal;
  bool ShowsBack = false;  // #pragma two_sided: solid ones also show triangles that face away
  bool ReadsPictureOnly = false;
  std::string Source;  // what is left for the compiler

  bool Has(std::string_view keyword) const;

  // That of a name, read when first asked for. Where there is none, an error is logged once, and
  // the plain one is given.
  static const Shader& Find(const std::string& name);
};

}  // namespace engine
