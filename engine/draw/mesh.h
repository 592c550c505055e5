// Shapes as data.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/json_fields.h"
#include "engine/data/asset.h"
#include "engine/draw/texture.h"
#include "engine/math/color.h"
#include "engine/math/matrix.h"
#include "engine/math/rect.h"

namespace engine {

struct Vertex {
  Vector3 Position;
  Vector2 Uv;  // from the texture's lower left corner
  engine::Color Color;
  Vector3 Normal{0, 0, -1};
  // Of a picture of distances: the one at which the shape ends, from 0 to 1, and over how much of
  // them it fades out (0: as sharply as the screen can). Edge 0 stands for an ordinary picture.
  float Edge = 0;
  float Softness = 0;
};

struct Mesh {
  std::vector<Vertex> Vertices;
  std::vector<uint32_t> Triangles;  // three indices each, counter-clockwise seen from the front

  // Triangles with a picture or a material of their own, in order. A mesh without any is one part.
  struct Part {
    uint32_t End = 0;  // in Triangles; it begins where the last one ends
    Asset<engine::Texture> Texture;
  };
  std::vector<Part> Parts;

  // Stays as it is from now on: the card may keep it. For shapes that many objects show or that
  // have many vertices. All others are sent again in each frame.
  bool IsStill = false;
  mutable CardSlot OnCard;  // belongs to draw/

  void Clear() {
    Vertices.clear();
    Triangles.clear();
    Parts.clear();
  }
  // A rectangle that faces the viewer.
  void AddQuad(const Rect& place, const Rect& uv, Color color);
};

// Composed of simple shapes; see shape.h. From a file, or in place.
std::shared_ptr<Mesh> LoadResource(base::Of<Mesh>, const std::string& path);
void ReadJson(base::JsonReader& reader, const base::Json& json, Asset<Mesh>& mesh);

// Keeps what lies on the side of the line (through `point`) to which `inwards` leads.
void Clip(Mesh& mesh, Vector2 point, Vector2 inwards);

Bounds BoundsOf(const Mesh& mesh);
// Around the box after it was moved.
Bounds Transformed(const Bounds& bounds, const Matrix& matrix);

}  // namespace engine
