// Shapes as data.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/color.h"
#include "engine/math/rect.h"

namespace engine {

struct Vertex {
  Vector3 Position;
  Vector2 Uv;  // from the texture's lower left corner
  engine::Color Color;
  Vector3 Normal{0, 0, -1};
};

struct Mesh {
  std::vector<Vertex> Vertices;
  std::vector<uint32_t> Triangles;  // three indices each, counter-clockwise seen from the front

  void Clear() {
    Vertices.clear();
    Triangles.clear();
  }
  // A rectangle that faces the viewer.
  void AddQuad(const Rect& place, const Rect& uv, Color color);
};

}  // namespace engine
